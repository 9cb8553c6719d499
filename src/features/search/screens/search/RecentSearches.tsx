import { ScrollView } from 'react-native'

import { ChipList } from '@/components/controls/ChipList'
import { SectionHeader } from '@/components/list/SectionHeader'
import { translateText } from '@/i18n/translate'
import { useSharedStyles } from '@/theme/sharedStyles'

interface Props {
  texts: string[]
  onTextPressed: (text: string) => void
  onClear: () => void
}

export function RecentSearches({ texts, onTextPressed, onClear }: Props) {
  const sharedStyles = useSharedStyles()
  return (
    <ScrollView keyboardShouldPersistTaps="handled">
      <SectionHeader
        title={translateText('recentSearches')}
        rightTitle={translateText('clear')}
        onRightTitlePress={onClear}
      >
        <ChipList
          vertical={false}
          data={texts.map((name) => ({ name }))}
          onItemPressed={({ name }) => onTextPressed(name)}
          containerStyle={sharedStyles.screenPadding}
        />
      </SectionHeader>
    </ScrollView>
  )
}

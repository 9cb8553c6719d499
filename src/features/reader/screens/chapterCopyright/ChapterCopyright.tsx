import { ScrollView } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { EmptyList } from '@/components/list/EmptyList'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { useSharedStyles } from '@/theme/sharedStyles'

import { CopyrightEntry } from './CopyrightEntry'
import { useChapterCopyright } from './useChapterCopyright'

export function ChapterCopyright({ route }: ScreenProps<'CHAPTER_COPYRIGHT'>) {
  const shared = useSharedStyles()
  const { bottom } = useSafeAreaInsets()
  const { copyrights, hasFailed, isConnected } = useChapterCopyright(route.params)

  useScreenTitle(translateText('copyrightInfo'))

  if (!copyrights) return hasFailed ? <LoadFailure /> : <LoadingIndicator />
  if (copyrights.length === 0) {
    return <EmptyList hasImage={false} title={translateText('noContentAvailable')} />
  }
  return (
    <ScrollView
      bounces={false}
      style={shared.pageBackground}
      contentContainerStyle={[shared.screenPadding, { paddingBottom: bottom }]}
    >
      {copyrights.map((entry) => (
        <CopyrightEntry key={`${entry.id}-${entry.type}`} entry={entry} showsLogos={isConnected} />
      ))}
    </ScrollView>
  )
}

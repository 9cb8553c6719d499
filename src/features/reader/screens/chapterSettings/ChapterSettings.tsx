import { ScrollView } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { vs } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

import { AudioOptions } from './AudioOptions'
import { TextOptions } from './TextOptions'

type Props = ScreenProps<'CHAPTER_SETTINGS' | 'ACCOUNT_CHAPTER_SETTINGS'>

export function ChapterSettings({ route }: Props) {
  const shared = useSharedStyles()
  const { bottom } = useSafeAreaInsets()

  useScreenTitle(translateText('settings'))

  return (
    <ScrollView
      bounces={false}
      style={shared.pageBackground}
      contentContainerStyle={{ paddingBottom: bottom + vs(16) }}
    >
      <AudioOptions {...route.params} />
      <TextOptions {...route.params} />
    </ScrollView>
  )
}

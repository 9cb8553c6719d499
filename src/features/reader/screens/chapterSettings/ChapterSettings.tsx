import { useLayoutEffect } from 'react'
import { ScrollView } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { vs } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

import { AudioOptions } from './AudioOptions'
import { TextOptions } from './TextOptions'

type Props = ScreenProps<'CHAPTER_SETTINGS' | 'ACCOUNT_CHAPTER_SETTINGS'>

export function ChapterSettings({ navigation, route }: Props) {
  const shared = useSharedStyles()
  const { bottom } = useSafeAreaInsets()

  useLayoutEffect(() => {
    navigation.setOptions({ title: translateText('settings') })
  }, [navigation])

  return (
    <ScrollView
      bounces={false}
      style={shared.blackBackground}
      contentContainerStyle={{ paddingBottom: bottom + vs(16) }}
    >
      <AudioOptions {...route.params} />
      <TextOptions {...route.params} />
    </ScrollView>
  )
}

import { View } from 'react-native'

import { SectionHeader } from '@/components/list/SectionHeader'
import { SwitchRow } from '@/components/controls/SwitchRow'
import { translateText } from '@/i18n/translate'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { canJustify, getIsFormattedText } from '../../text/useVerseAppearance'
import { FontSizeRow } from './FontSizeRow'
import {
  canAutoScroll,
  type SettingsParams,
  withAutoScroll,
  withOneVersePerLine,
} from './settingRules'
import { ThemeAndFontRow } from './ThemeAndFontRow'
import { useSetting } from './useSetting'

export function TextOptions(params: SettingsParams) {
  const dispatch = useAppDispatch()
  const [autoScroll] = useSetting('autoScroll')
  const [oneVersePerLine] = useSetting('oneVersePerLine')
  const [readerMode, setReaderMode] = useSetting('readerMode')
  const [justifiedText, setJustifiedText] = useSetting('justifiedText')
  const [isOldDevice] = useSetting('isOldDevice')

  const mayScroll = canAutoScroll(params)
  // Follows the switches above, which change what the reader shows.
  const isFormattedText = getIsFormattedText(params, autoScroll)
  const mayJustify = canJustify({ isOldDevice, isFormattedText })

  return (
    <View>
      <SectionHeader title={translateText('textOptions')} />
      <FontSizeRow />
      <ThemeAndFontRow />
      {!params.fromSettings && (
        <SwitchRow
          label={translateText('autoscrollText')}
          value={autoScroll && mayScroll}
          onValueChange={(value) => dispatch(updateAppSettingsAction(withAutoScroll(value)))}
          disabled={!mayScroll}
          testID="chapter-settings-autoScroll"
        />
      )}
      <SwitchRow
        label={translateText('oneVersePerLine')}
        value={oneVersePerLine}
        onValueChange={(value) => dispatch(updateAppSettingsAction(withOneVersePerLine(value)))}
        testID="chapter-settings-oneVersePerLine"
      />
      <SwitchRow
        label={translateText('hideVerseNumbers')}
        value={readerMode}
        onValueChange={setReaderMode}
        testID="chapter-settings-readerMode"
      />
      <SwitchRow
        label={translateText('justifiedText')}
        value={justifiedText && mayJustify}
        onValueChange={setJustifiedText}
        disabled={!mayJustify}
        testID="chapter-settings-justifiedText"
      />
    </View>
  )
}

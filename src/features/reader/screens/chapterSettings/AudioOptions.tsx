import { View } from 'react-native'

import { SectionHeader } from '@/components/list/SectionHeader'
import { Text } from '@/components/Text'
import { useBibleAudio } from '@/features/player/chapter/useBibleAudio'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { DramaAudioToggle } from './DramaAudioToggle'
import type { SettingsParams } from './settingRules'
import { SleepBar } from './sleepBar/SleepBar'
import { SpeedRow } from './SpeedRow'

export function AudioOptions({ isDetailMode, hideBibleAudioOptions }: SettingsParams) {
  const styles = useStyles()
  const { isConnected } = useHasConnection()
  const { isBibleMode, hasAudio, hasDramaAudio, hasNonDramaAudio } = useBibleAudio({
    onlyInBibleMode: true,
  })
  if (isBibleMode && !hasAudio) return null

  const canChangeRecording = !isDetailMode || (hasDramaAudio && hasNonDramaAudio && isConnected)
  return (
    <View>
      <SectionHeader title={translateText('audioOptions')} />
      {canChangeRecording && !hideBibleAudioOptions && <DramaAudioToggle />}
      <SpeedRow />
      <View style={styles.sleepTimer}>
        <Text color="bodyText">{translateText('sleepTimer')}</Text>
        <SleepBar />
      </View>
    </View>
  )
}

const useStyles = makeStyles(() => ({
  sleepTimer: { gap: vs(12), paddingVertical: vs(14), paddingHorizontal: layout.SCREEN_MARGIN },
}))

import { ActivityIndicator, View } from 'react-native'

import { Button } from '@/components/Button'
import { IconButton } from '@/components/IconButton'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { showDownloadsUnavailable } from '@/features/downloads/showDownloadsUnavailable'
import type { MyBibleDownloads } from '@/features/downloads/useMyBibleHooks'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

interface Props {
  bibleId: string
  downloads: MyBibleDownloads
  shouldForceRTL: boolean
}

/** The buttons for the whole Bible, and the progress of its audio while that downloads. */
export function DownloadControls({ bibleId, downloads, shouldForceRTL }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const { isConnected } = useHasConnection()
  const { isBibleDownloaded, downloadButtonText, progressState: audio } = downloads
  const row = [styles.row, shouldForceRTL && styles.reversed]

  return (
    <View style={styles.block}>
      <View style={row}>
        <Button
          type={ButtonTypes.RAISED_BRAND}
          text={translateText(downloadButtonText)}
          disabled={!isConnected || isBibleDownloaded}
          analyticsName="downloadAllBible"
          analyticsAttributes={{ bibleId }}
          onPress={showDownloadsUnavailable}
          style={styles.wide}
          testID="download-bible-download-all"
        />
        {isBibleDownloaded && (
          <IconButton
            name="delete"
            size={s(22)}
            aria-label={translateText('delete')}
            analyticsName="deleteAllBible"
            analyticsAttributes={{ bibleId }}
            onPress={showDownloadsUnavailable}
            testID="delete-all-bible"
          />
        )}
      </View>
      {audio.isSyncingAudio && (
        <>
          <View style={[row, styles.audioRow]}>
            <Text variant="caption" color="eightySevenPercentWhite">
              {`${translateText('syncingAudio')} (${audio.audiosDownloaded}/${audio.audiosToDownload})`}
            </Text>
            {!audio.isDownloadsSuspended && (
              <ActivityIndicator color={colors.greenBrand} size={s(16)} />
            )}
            <View style={styles.wide} />
            {isConnected && audio.audiosToDownload > 0 && (
              <IconButton
                name={audio.isDownloadsSuspended ? 'play-arrow' : 'pause'}
                aria-label={translateText(audio.isDownloadsSuspended ? 'play' : 'pause')}
                onPress={showDownloadsUnavailable}
                testID="sync-audio-play-pause"
              />
            )}
          </View>
          <View style={[row, styles.track]}>
            <View style={[styles.fill, { width: `${audio.syncAudioProgress * 100}%` }]} />
          </View>
        </>
      )}
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  block: { paddingHorizontal: layout.SCREEN_MARGIN, paddingTop: vs(4) },
  row: { flexDirection: 'row', alignItems: 'center', gap: s(8) },
  reversed: { flexDirection: 'row-reverse' },
  wide: { flex: 1 },
  audioRow: { minHeight: vs(40) },
  track: { marginBottom: vs(8), backgroundColor: colors.twelvePercentWhite },
  fill: { height: 4, backgroundColor: colors.greenBrand },
}))

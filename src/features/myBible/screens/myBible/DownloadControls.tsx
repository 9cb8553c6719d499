import { ActivityIndicator, View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { IconButton } from '@/components/controls/IconButton'
import { Text } from '@/components/Text'
import { action } from '@/core/actions'
import { ButtonTypes, DownloadStatus } from '@/core/appTypes'
import { deleteBible } from '@/features/downloads/deleteDownloads'
import { askBeforeDeletion } from '@/features/downloads/requests/downloadDialogs'
import { useDownloadAll } from '@/features/downloads/useDownloadAll'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { getBibleDownload } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

interface Props {
  bibleId: string
  bibleName: string | undefined
  shouldForceRTL: boolean
}

/** The buttons for the whole Bible, and the progress of its audio while that downloads. */
export function DownloadControls({ bibleId, bibleName, shouldForceRTL }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const { isConnected } = useHasConnection()
  const dispatch = useAppDispatch()
  const downloadAll = useDownloadAll(bibleId)
  const isBibleDownloaded = useAppSelector((state) => getBibleDownload(state, bibleId)?.downloaded)
  const audio = useAppSelector((state) => state.audioDownloads)
  const isSuspended = audio.state.status === DownloadStatus.HANGING
  const row = [styles.row, shouldForceRTL && styles.reversed]

  return (
    <View style={styles.block}>
      <View style={row}>
        <Button {...downloadAll} type={ButtonTypes.RAISED_BRAND} style={styles.wide} />
        {isBibleDownloaded && (
          <IconButton
            name="delete"
            size={s(22)}
            aria-label={translateText('delete')}
            analyticsName="deleteAllBible"
            analyticsAttributes={{ bibleId }}
            onPress={() => askBeforeDeletion(bibleName, () => void dispatch(deleteBible(bibleId)))}
            testID="delete-all-bible"
          />
        )}
      </View>
      {audio.audiosToDownload > 0 && (
        <>
          <View style={[row, styles.audioRow]}>
            <Text variant="caption" color="bodyText">
              {`${translateText('syncingAudio')} (${audio.audiosDownloaded}/${audio.audiosToDownload})`}
            </Text>
            {isConnected && !isSuspended && (
              <ActivityIndicator color={colors.success} size={s(16)} />
            )}
            <View style={styles.wide} />
            {isConnected && (
              <IconButton
                name={isSuspended ? 'play-arrow' : 'pause'}
                aria-label={translateText(isSuspended ? 'play' : 'pause')}
                onPress={() =>
                  dispatch(action('TOGGLE_AUDIO_DOWNLOADING', { shouldDownload: isSuspended }))
                }
                testID="sync-audio-play-pause"
              />
            )}
          </View>
          <View style={[row, styles.track]}>
            <View
              style={[
                styles.fill,
                { width: `${(100 * audio.audiosDownloaded) / audio.audiosToDownload}%` },
              ]}
            />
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
  track: { marginBottom: vs(8), backgroundColor: colors.tint },
  fill: { height: 4, backgroundColor: colors.success },
}))

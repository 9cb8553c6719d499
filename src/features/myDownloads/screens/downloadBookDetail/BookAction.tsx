import { ActivityIndicator, View } from 'react-native'

import { IconButton } from '@/components/controls/IconButton'
import type { BookPlace } from '@/core/records/bible'
import { getBibleCanBeDownloaded } from '@/features/bible/bibleSelectors'
import { deleteBook } from '@/features/downloads/deleteDownloads'
import { getBookDownload, isBookComplete } from '@/features/downloads/downloadSelectors'
import { askBeforeDeletion } from '@/features/downloads/requests/downloadDialogs'
import { downloadBook } from '@/features/downloads/requests/downloadRequests'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { showNoConnectionDialog } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

interface Props extends BookPlace {
  bookName: string | undefined
}

/** The header's buttons, which download and delete the whole book. */
export function BookAction({ bibleId, bookId, bookName }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const canBeDownloaded = useAppSelector((state) => getBibleCanBeDownloaded(state, bibleId))
  const record = useAppSelector((state) => getBookDownload(state, bibleId, bookId))
  const { downloading, downloaded } = record ?? {}

  function download() {
    if (isConnected) void dispatch(downloadBook({ bibleId, bookId }))
    else showNoConnectionDialog()
  }

  if (downloading) {
    return (
      <ActivityIndicator
        color={colors.success}
        style={[styles.action, styles.progress]}
        testID="book-downloading"
      />
    )
  }
  return (
    <View style={styles.action}>
      {(!downloaded || (isConnected && !isBookComplete(record))) && (
        <IconButton
          name="file-download"
          aria-label={translateText('download')}
          disabled={!canBeDownloaded}
          onPress={download}
          testID="download-whole-book"
        />
      )}
      {downloaded && (
        <IconButton
          name="delete"
          aria-label={translateText('delete')}
          onPress={() =>
            askBeforeDeletion(bookName, () => void dispatch(deleteBook({ bibleId, bookId })))
          }
          testID="delete-whole-book"
        />
      )}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  action: { flexDirection: 'row', marginEnd: s(16) },
  progress: { width: layout.touchSize },
}))

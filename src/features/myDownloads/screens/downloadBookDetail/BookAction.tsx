import { ActivityIndicator } from 'react-native'

import { IconButton } from '@/components/controls/IconButton'
import type { BookPlace } from '@/core/records/bible'
import { getBibleCanBeDownloaded } from '@/features/bible/bibleSelectors'
import { deleteBook } from '@/features/downloads/deleteDownloads'
import { getBookDownload } from '@/features/downloads/downloadSelectors'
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

/** The header's button, which downloads or deletes the whole book. */
export function BookAction({ bibleId, bookId, bookName }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const canBeDownloaded = useAppSelector((state) => getBibleCanBeDownloaded(state, bibleId))
  const record = useAppSelector((state) => getBookDownload(state, bibleId, bookId))
  const { downloading, downloaded } = record ?? {}

  function onPress() {
    if (downloaded) {
      askBeforeDeletion(bookName, () => void dispatch(deleteBook({ bibleId, bookId })))
    } else if (isConnected) void dispatch(downloadBook({ bibleId, bookId }))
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
    <IconButton
      name={downloaded ? 'delete' : 'file-download'}
      aria-label={translateText(downloaded ? 'delete' : 'download')}
      // Offline the catalogue may not know the Bible, and deleting must still work.
      disabled={!downloaded && !canBeDownloaded}
      onPress={onPress}
      style={styles.action}
      testID="book-action"
    />
  )
}

const useStyles = makeStyles(() => ({
  action: { marginEnd: s(16) },
  progress: { width: layout.touchSize },
}))

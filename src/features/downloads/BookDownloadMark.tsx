/*
 * Picks one of four views for a book from its download record and the connection: a check mark, a
 * progress ring, nothing, or a download button. The order of the checks matters, because each one
 * relies on the cases that those before it have already returned.
 */
import { Icon } from '@/components/Icon'
import { IconButton } from '@/components/controls/IconButton'
import { DownloadRing } from '@/components/rows/DownloadRing'
import type { BookPlace } from '@/core/records/bible'
import { translateText } from '@/i18n/translate'
import { getHasConnection } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { getBookDownload, isBookComplete } from './downloadSelectors'
import { downloadBook } from './requests/downloadRequests'

interface Props extends BookPlace {
  name: string
  disabled?: boolean
}

/** How much of a book is on the device, or the button that downloads it. */
export function BookDownloadMark({ bibleId, bookId, name, disabled }: Props) {
  const colors = useColors()
  const dispatch = useAppDispatch()
  const isConnected = useAppSelector(getHasConnection)
  const record = useAppSelector((state) => getBookDownload(state, bibleId, bookId))
  // A book without a record counts as share 0 and not running, so it ends up at the button when
  // online.
  const { downloading, percentageDownloaded: share = 0 } = record ?? {}

  // A book that only lacks recordings is offered again as soon as they can be fetched.
  if (share === 1 && (isBookComplete(record) || !isConnected)) {
    return <Icon name="check-circle" size={s(20)} color={colors.success} testID="book-downloaded" />
  }
  // A share of 0.25 shows the ring even when nothing is running. A share of 1 gets here too while
  // missing recordings are being fetched.
  if ((share > 0 && share < 1) || downloading) {
    return <DownloadRing share={share} label={translateText('downloading')} size={s(20)} />
  }
  // Offline, only books with nothing downloaded and nothing running are left at this point.
  if (!isConnected) return null
  // Reached online by a book that has not been started, or by one whose text is complete but lacks
  // a recording.
  return (
    <IconButton
      name="file-download"
      size={s(20)}
      aria-label={`${translateText('download')} ${name}`}
      disabled={disabled}
      analyticsName="downloadBook"
      analyticsAttributes={{ bibleId, bookId }}
      onPress={() => dispatch(downloadBook({ bibleId, bookId }))}
      testID="download-book"
    />
  )
}

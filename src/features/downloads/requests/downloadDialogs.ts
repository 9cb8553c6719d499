import { MIN_DOWNLOAD_TRESHOLD } from '@/core/constants'
import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { files } from '@/platform/files/files'

const MEGABYTE = 1_000_000

/** Calls `proceed` if there is room for so many chapters or passages, or if the user insists. */
export async function checkFreeStorage(count: number, proceed: () => void, keepsDialog = false) {
  // A device that cannot tell is not taken for full.
  const freeBytes = await files.freeBytes().catch(() => Infinity)
  if (freeBytes >= count * MIN_DOWNLOAD_TRESHOLD * MEGABYTE) return proceed()
  show({
    title: translateText('downloadAlert'),
    supportingText: translateText('notEnoughDiskSpace'),
    cancelText: translateText('cancelDownload'),
    confirmText: translateText('continue'),
    onConfirm: proceed,
    displayNewDialogOnConfirm: keepsDialog,
  })
}

export const askForDrama = (proceed: (dramaticReading: boolean) => void) =>
  show({
    title: translateText('modalAudioDramaDownloadTitle'),
    supportingText: translateText('modalAudioDramaDownloadDescription'),
    showCloseIcon: true,
    cancelText: translateText('modalAudioDramaDownloadCancel'),
    onCancel: () => proceed(true),
    confirmText: translateText('modalAudioDramaDownloadConfirm'),
    onConfirm: () => proceed(false),
  })

/** For a button that deletes a whole book or Bible at once: it stands where one to download was. */
export const askBeforeDeletion = (name: string | undefined, proceed: () => void) =>
  show({
    title: translateText('delete'),
    supportingText: name,
    cancelText: translateText('cancel'),
    confirmText: translateText('delete'),
    onConfirm: proceed,
  })

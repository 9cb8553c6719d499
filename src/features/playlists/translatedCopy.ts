import { useEffect, useEffectEvent, useState } from 'react'

import { showNoContent } from '@/components/showNoContent'
import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'

/**
 * Makes the copy of a playlist or plan in another Bible, once for each opening. `translate`
 * resolves to the copy's id, or to nothing after a failure; without it no copy is made.
 */
export function useTranslatedCopy(translate: (() => Promise<number | undefined>) | undefined) {
  const [copy, setCopy] = useState<{ id?: string; hasFailed?: boolean }>({})

  async function makeCopy() {
    if (!translate) return
    const id = await translate()
    setCopy(id === undefined ? { hasFailed: true } : { id: String(id) })
  }
  const makeOnOpening = useEffectEvent(() => void makeCopy())
  useEffect(() => makeOnOpening(), [])

  function retry() {
    setCopy({})
    void makeCopy()
  }
  useOnReconnect(() => copy.hasFailed && retry())

  return { copyId: copy.id, failure: copy.hasFailed ? { hasFailed: true, retry } : undefined }
}

/** Saves a copy, after a warning if some of its passages will be left out. */
export function confirmSavingCopy(
  copy: { isEmpty: boolean; isPartial: boolean },
  save: () => void,
) {
  if (copy.isEmpty) {
    showNoContent('thereIsNoContentAvailable')
  } else if (copy.isPartial) {
    show({
      title: translateText('someContentIsUnavailable'),
      supportingText: translateText('weWillRemoveTheUnavailable'),
      confirmText: translateText('accept'),
      cancelText: translateText('cancel'),
      onConfirm: save,
    })
  } else {
    save()
  }
}

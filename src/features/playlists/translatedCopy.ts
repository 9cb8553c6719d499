import { useEffect, useEffectEvent, useState } from 'react'

import { showNoContent } from '@/components/failures/showNoContent'
import { show } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'

/**
 * Creates a copy of a playlist or plan in another Bible when the screen opens. `translate` resolves
 * to the copy's id, or to undefined after a failure. Without `translate` there is no copy.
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

  useOnRetry(() => {
    if (!copy.hasFailed) return
    setCopy({})
    void makeCopy()
  })

  return copy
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

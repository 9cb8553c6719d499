import { useEffect, useState } from 'react'

import { getIsFormattedText } from '../../text/useVerseAppearance'

/** How long to wait for the preferred format once the other one has loaded. */
const PATIENCE = 3000

interface Options {
  fullChapterId: string | undefined
  autoScroll: boolean
  wantsVerses: boolean
  isLoading: boolean
  hasPlainText: boolean
  hasFormattedText: boolean
}

/**
 * Whether to show a chapter's formatted text or its verses. The preferred format shows as soon as it has
 * loaded. If it is missing or slow, the other one shows, and stays even if the preferred one arrives later:
 * the text must not change while it is being read.
 */
export function useTextFormat({ isLoading, hasPlainText, hasFormattedText, ...options }: Options) {
  const { autoScroll, wantsVerses } = options
  const visit = `${options.fullChapterId} ${autoScroll}`
  const [kept, setKept] = useState<{ visit: string; isFormattedText: boolean }>()
  if (kept && kept.visit !== visit) setKept(undefined)

  const preferred = getIsFormattedText({ hasFormattedText, hasPlainText }, autoScroll)
  const isLate = isLoading && !(wantsVerses ? hasPlainText : preferred)
  const canShowOther = isLate && (hasPlainText || hasFormattedText)
  useEffect(() => {
    if (!canShowOther) return
    const showOther = () => setKept({ visit, isFormattedText: hasFormattedText })
    const timer = setTimeout(showOther, PATIENCE)
    return () => clearTimeout(timer)
  }, [canShowOther, visit, hasFormattedText])

  return kept
    ? { isFormattedText: kept.isFormattedText, isTextLoading: false }
    : { isFormattedText: preferred, isTextLoading: isLate }
}

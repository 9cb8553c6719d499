import type { RouteParams } from '@/core/routes'
import { type AppSettings, MAX_SPEED, MIN_SPEED } from '@/store/shared/settingsSlice'

export type SettingsParams = NonNullable<RouteParams['CHAPTER_SETTINGS']>

/** A tenth slower or faster. Counted in whole tenths, since 0.7 + 0.1 is not 0.8. */
export const stepSpeed = (speed: number, direction: -1 | 1) =>
  Math.min(Math.max(Math.round(speed * 10 + direction) / 10, MIN_SPEED), MAX_SPEED)

// Auto-scroll works only while each verse has a line of its own.

export const withAutoScroll = (autoScroll: boolean): Partial<AppSettings> =>
  autoScroll ? { autoScroll, oneVersePerLine: true } : { autoScroll }

export const withOneVersePerLine = (oneVersePerLine: boolean): Partial<AppSettings> =>
  oneVersePerLine ? { oneVersePerLine } : { oneVersePerLine, autoScroll: false }

/** It also needs single verses, and a stream with a timestamp for each. */
export const canAutoScroll = ({
  hasFormattedText,
  hasPlainText,
  hasStreamingAudio,
}: SettingsParams) => Boolean(hasStreamingAudio && (hasPlainText || !hasFormattedText))

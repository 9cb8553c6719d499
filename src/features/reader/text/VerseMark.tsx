import { Icon } from '@/components/Icon'
import { RIGHT_TO_LEFT_MARK } from '@/core/utils/text'

import type { VerseAppearance } from './useVerseAppearance'

/** Keeps a number or mark on the line of its verse's first word. */
export const NO_BREAK_SPACE = '\u00a0'

const icons = { bookmark: 'bookmark', note: 'view-notes' } as const

interface Props {
  kind: keyof typeof icons
  appearance: VerseAppearance
  /** The text colour of a highlighted verse. */
  color?: string
}

/** Shows inside a verse that it has a bookmark or a note. */
export function VerseMark({ kind, appearance, color = appearance.theme.text }: Props) {
  return (
    <>
      <Icon
        name={icons[kind]}
        size={appearance.fontSize + 5}
        color={color}
        style={appearance.styles.mark}
        testID={`verse-${kind}`}
      />
      {appearance.isRTL && RIGHT_TO_LEFT_MARK}
      {NO_BREAK_SPACE}
    </>
  )
}

import { ms, s, vs } from './scale'

const TAB_BAR_HEIGHT_BASE = 64

/** Sizes that several screens share. Getters, because they follow the size of the app's column. */
export const layout = {
  get TAB_BAR_HEIGHT() {
    return vs(TAB_BAR_HEIGHT_BASE)
  },
  /** A header whose title may wrap. */
  get TAB_BAR_HEIGHT_TEXT_WRAP() {
    return vs(96)
  },
  get HEADER_HEIGHT() {
    return this.TAB_BAR_HEIGHT + 16
  },
  /** A header whose title is a Bible reference, while that fits on one line. */
  get CHAPTER_DETAIL_HEADER_HEIGHT() {
    return this.HEADER_HEIGHT + 4
  },
  /** The collapsed bar of the player. */
  get MINI_PLAYER_HEIGHT() {
    return vs(49)
  },
  /** Icons of headers, rows, fields and tabs. */
  get HEADER_ICON_SIZE() {
    return s(24)
  },
  /** Holds the widest icon, so that the texts beside a column of icons start at one line. */
  get iconColumn() {
    return s(26)
  },
  /** The side of a header button's touch area. */
  get touchSize() {
    return s(40)
  },
  /** The free space at both sides of a screen. */
  get SCREEN_MARGIN() {
    return ms(24)
  },
}

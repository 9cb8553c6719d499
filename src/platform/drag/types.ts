export interface Drag {
  /** Call when a pan gesture starts, so that letting go does not press what was dragged along. */
  preventClickAfterDrag: () => void
  /** Call when a long press lifts something, so that the finger no longer scrolls what is under it. */
  preventScrollDuringDrag: () => void
}

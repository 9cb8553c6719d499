export interface Drag {
  /** Call when a pan gesture starts, so that letting go does not press what was dragged along. */
  preventClickAfterDrag: () => void
}

/** Whether a screen reader is on, kept current. */
export type UseScreenReader = () => boolean

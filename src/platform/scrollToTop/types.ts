import type { ScrollViewInstance } from 'react-native'

/** Scrolls to the top at once, even on a screen that is still hidden by the one it returns from. */
export type ScrollToTop = (view: ScrollViewInstance) => void

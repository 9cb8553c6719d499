import type { ScrollToTop } from './types'

export const scrollToTop: ScrollToTop = (view) => view.scrollTo({ y: 0, animated: false })

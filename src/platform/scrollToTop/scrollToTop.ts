import type { ScrollToTop } from './types'

export const scrollToTop: ScrollToTop = (view) => {
  const node = view.getScrollableNode() as unknown as Element
  node.scrollTop = 0
  // A browser ignores that for a hidden element, and scrolls it back to where it was when it shows.
  const observer = new IntersectionObserver((entries) => {
    if (!entries.at(-1)?.isIntersecting) return
    node.scrollTop = 0
    observer.disconnect()
  })
  observer.observe(node)
}

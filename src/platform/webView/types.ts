/** An outside page that fills its parent. It can open no window and navigate nothing but itself. */
export interface WebViewProps {
  url: string
  /** For screen readers. */
  title: string
  /** Called only for messages from this view's page, while that is on the origin of `url`. */
  onMessage: (data: unknown) => void
  /** The page could not be loaded. */
  onFailure: () => void
}

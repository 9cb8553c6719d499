/**
 * Most browsers play HLS only with a library, which is fetched here. Returns the function that
 * attaches a stream to the element, or nothing where the browser needs no help.
 */
export async function loadHls(element: HTMLMediaElement) {
  if (element.canPlayType('application/vnd.apple.mpegurl')) return undefined
  const { default: Hls } = await import('hls.js')

  return (url: string, onFailure: () => void): { destroy(): void } => {
    const hls = new Hls()
    hls.on(Hls.Events.ERROR, (_, { fatal }) => fatal && onFailure())
    hls.loadSource(url)
    hls.attachMedia(element)
    return hls
  }
}

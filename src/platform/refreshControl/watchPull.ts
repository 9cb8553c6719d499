import { preventClickAfterDrag } from '../drag/drag'

/** A shorter movement is still a press. */
const SLOP = 10

interface Listeners {
  onMove: (distance: number) => void
  onRelease: (distance: number) => void
}

const pointOf = (event: TouchEvent | MouseEvent) => ('touches' in event ? event.touches[0] : event)

/**
 * Reports a finger or mouse that drags down from the top of `scroller`, until the returned function
 * is called. Pointer events would not do: the browser cancels them as soon as it starts to scroll.
 */
export function watchPull(scroller: HTMLElement, { onMove, onRelease }: Listeners) {
  let origin: { clientX: number; clientY: number } | undefined
  let distance: number | undefined

  function start(event: TouchEvent | MouseEvent) {
    origin = scroller.scrollTop <= 0 ? pointOf(event) : undefined
  }

  function move(event: TouchEvent | MouseEvent) {
    const point = pointOf(event)
    if (!origin || !point) return
    const down = point.clientY - origin.clientY
    if (distance === undefined) {
      const across = Math.abs(point.clientX - origin.clientX)
      if (Math.max(across, Math.abs(down)) < SLOP) return
      if (down <= across) return end()
      if (event.type === 'mousemove') preventClickAfterDrag()
    }
    distance = Math.max(down, 0)
    onMove(distance)
  }

  function end(event?: Event) {
    if (distance !== undefined) onRelease(event?.type === 'touchcancel' ? 0 : distance)
    origin = distance = undefined
  }

  // Otherwise a phone's browser reloads the page on the same gesture.
  scroller.style.overscrollBehaviorY = 'contain'
  const watch = new AbortController()
  const options = { capture: true, passive: true, signal: watch.signal }
  scroller.addEventListener('touchstart', start, options)
  scroller.addEventListener('touchmove', move, options)
  scroller.addEventListener('touchend', end, options)
  scroller.addEventListener('touchcancel', end, options)
  scroller.addEventListener('mousedown', start, options)
  addEventListener('mousemove', move, options)
  addEventListener('mouseup', end, options)
  return () => watch.abort()
}

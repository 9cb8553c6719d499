import type { CanvasKit, Path, PathBuilder } from 'canvaskit-wasm'
import type { View } from '../native/viewTree'
import { lengthOf, textOrEmpty } from './values'

/** Skia's 3 × 3 matrix for the six numbers that react-native-svg passes. */
export function matrixOf({ props }: View) {
  const [a = 1, b = 0, c = 0, d = 1, e = 0, f = 0] = (props.matrix ?? []) as number[]
  return [a, c, e, b, d, f, 0, 0, 1]
}

/** Returns a function that turns a native SVG shape or group into a path. */
export function createPathReader(ck: CanvasKit, size: { width: number; height: number }) {
  function addShape(path: PathBuilder, { type, props, children }: View) {
    const x = (name: string) => lengthOf(props[name] ?? 0, size.width)
    const y = (name: string) => lengthOf(props[name] ?? 0, size.height)
    if (type === 'RNSVGCircle') path.addCircle(x('cx'), y('cy'), x('r'))
    else if (type === 'RNSVGEllipse') {
      const [cx, cy, rx, ry] = [x('cx'), y('cy'), x('rx'), y('ry')]
      path.addOval([cx - rx, cy - ry, cx + rx, cy + ry])
    } else if (type === 'RNSVGRect') {
      const rect = [x('x'), y('y'), x('x') + x('width'), y('y') + y('height')]
      const [rx, ry] = [x(props.rx == null ? 'ry' : 'rx'), y(props.ry == null ? 'rx' : 'ry')]
      path.addRRect([...rect, rx, ry, rx, ry, rx, ry, rx, ry])
    } else if (type === 'RNSVGLine') path.moveTo(x('x1'), y('y1')).lineTo(x('x2'), y('y2'))
    for (const child of children) {
      const part = readPath(child)
      if (part) path.addPath(part, ...matrixOf(child))
    }
  }

  function readPath(view: View): Path | null {
    if (view.type === 'RNSVGPath') return ck.Path.MakeFromSVGString(textOrEmpty(view.props.d))
    const path = new ck.PathBuilder()
    addShape(path, view)
    return path.detach()
  }
  return readPath
}

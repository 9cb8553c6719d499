import initCanvasKit from 'canvaskit-wasm/full'
import { loadYoga } from 'yoga-layout/load'
import type { PhoneSystem } from '@dev/bundler/buildPhone'
import type { View } from '../native/viewTree'
import { createPainter, type Scene } from './drawScreen'
import { createSystemPainter, type SystemState } from './drawSystem'
import { createFonts } from './fonts'
import { createImageLoader } from './images'
import { createLayout } from './layOut'
import { SCREENS } from './screens'
import { createTypesetter } from './typesetter'

export type Camera = Awaited<ReturnType<typeof loadCamera>>

/** A WebP has a quarter of the size. */
export type PictureFormat = 'PNG' | 'WEBP'

const PIXELS_PER_UNIT = 2

/** Lays out and draws the native views of a phone: Yoga places them, Skia paints them. */
export async function loadCamera(os: PhoneSystem, screen = SCREENS[os]) {
  const [ck, yoga] = await Promise.all([initCanvasKit(), loadYoga()])
  const fonts = createFonts(ck, os)
  const typesetter = createTypesetter(ck, os, fonts)
  const drawScreen = createPainter(ck, typesetter)
  const drawSystem = createSystemPainter(ck, fonts, screen)

  return {
    screen,
    addFont: fonts.add,
    layOut: createLayout(yoga, typesetter, os, screen),
    spanFrameOf: typesetter.spanFrameOf,
    loadImages: createImageLoader(ck),
    draw(roots: View[], scene: Scene & SystemState, format: PictureFormat) {
      const { width, height } = screen
      const surface = ck.MakeSurface(width * PIXELS_PER_UNIT, height * PIXELS_PER_UNIT)
      if (!surface) throw new Error('There is no memory for the picture.')
      const canvas = surface.getCanvas()
      canvas.clear(os === 'ios' ? ck.WHITE : ck.BLACK)
      canvas.scale(PIXELS_PER_UNIT, PIXELS_PER_UNIT)
      drawScreen(canvas, roots, scene)
      drawSystem(canvas, scene)
      const bytes = surface.makeImageSnapshot().encodeToBytes(ck.ImageFormat[format], 80)
      surface.delete()
      if (!bytes) throw new Error('The picture cannot be encoded.')
      return bytes
    },
  }
}

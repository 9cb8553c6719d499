import fs from 'node:fs'
import initCanvasKit from 'canvaskit-wasm/full'
import type { PhoneSystem } from '@dev/bundler/buildPhone'
import type { View } from '../native/viewTree'
import { createPainter, type Scene } from './drawScreen'
import { findFont, registerSystemFonts } from './fonts'
import { createImageLoader } from './images'
import { createLayout } from './layOut'
import { SCREENS } from './screens'
import { createTypesetter } from './typesetter'
import { loadYoga } from './yoga'

export type Camera = Awaited<ReturnType<typeof loadCamera>>

/** Lays out and draws the native views of a phone: Yoga places them, Skia paints them. */
export async function loadCamera(os: PhoneSystem, screen = SCREENS[os]) {
  const [ck, yoga] = await Promise.all([initCanvasKit(), loadYoga()])
  const fonts = ck.TypefaceFontProvider.Make()
  registerSystemFonts(fonts, os)
  const loadedFonts = new Map<string, number>()
  const typesetter = createTypesetter(ck, os, fonts, loadedFonts)
  const drawScreen = createPainter(ck, typesetter, screen)

  return {
    screen,
    layOut: createLayout(yoga, typesetter, screen),
    spanOf: typesetter.spanOf,
    loadImages: createImageLoader(ck),
    addFont(family: string, uri: string) {
      const file = findFont(uri)
      if (!file || loadedFonts.has(family)) return
      fonts.registerFont(fs.readFileSync(file), family)
      // "Roboto_700Bold.ttf"
      loadedFonts.set(family, Number(/_([1-9]00)/.exec(file)?.[1] ?? 400))
    },
    draw(roots: View[], scene: Scene, scale = 2) {
      const surface = ck.MakeSurface(screen.width * scale, screen.height * scale)
      if (!surface) throw new Error('There is no memory for the picture.')
      const canvas = surface.getCanvas()
      canvas.clear(os === 'ios' ? ck.WHITE : ck.BLACK)
      canvas.scale(scale, scale)
      drawScreen(canvas, roots, scene)
      surface.flush()
      const bytes = surface.makeImageSnapshot().encodeToBytes()
      surface.delete()
      if (!bytes) throw new Error('The picture cannot be encoded.')
      return bytes
    },
  }
}

import type { FontLoader } from './types'

export const fontLoader: FontLoader = {
  // Fonts are only declared: the browser fetches each one when a text first uses it.
  load(files) {
    // In a browser an imported font is its URL.
    for (const { family, source, kind, weight = '400' } of files) {
      const url = `url(${JSON.stringify(source)})`
      const display = kind === 'icons' ? 'block' : 'swap'
      document.fonts.add(new FontFace(family, url, { weight, display }))
    }
    return Promise.resolve()
  },

  styleOf: ({ family, kind, weight }) => ({
    fontFamily: kind === 'icons' ? family : `${family}, ${kind}`,
    fontWeight: weight ?? '400',
  }),
}

/*
 * Ties each font file to a family name, kind and weight, and derives from that one table both the
 * styles that texts use and the list of files to load. The styles are made when the module loads,
 * the files are loaded only on a call to `loadAppFonts`. `misplacesAccents` recognises the heading
 * font by comparing with the object `fonts.heading`, so text variants must refer to it and not to
 * a copy.
 */
import { Alegreya_400Regular } from '@expo-google-fonts/alegreya/400Regular'
import { Alegreya_400Regular_Italic } from '@expo-google-fonts/alegreya/400Regular_Italic'
import { Alegreya_700Bold } from '@expo-google-fonts/alegreya/700Bold'
import { Raleway_700Bold } from '@expo-google-fonts/raleway/700Bold'
import { Roboto_400Regular } from '@expo-google-fonts/roboto/400Regular'
import { Roboto_400Regular_Italic } from '@expo-google-fonts/roboto/400Regular_Italic'
import { Roboto_500Medium } from '@expo-google-fonts/roboto/500Medium'
import { Roboto_700Bold } from '@expo-google-fonts/roboto/700Bold'
import { RobotoSlab_400Regular } from '@expo-google-fonts/roboto-slab/400Regular'
import { RobotoSlab_700Bold } from '@expo-google-fonts/roboto-slab/700Bold'

import { fontLoader } from '@/platform/fonts/fontLoader'
import type { FontFile } from '@/platform/fonts/types'
import iconFont from '@/resources/fonts/tavora-icons.ttf'

/**
 * `satisfies` checks the entries but keeps their keys, so a misspelt `files.serfi` does not
 * compile. Whatever is added here is also loaded before the first screen.
 */
const files = {
  regular: { family: 'Roboto-Regular', source: Roboto_400Regular, kind: 'sans-serif' },
  italic: { family: 'Roboto-Italic', source: Roboto_400Regular_Italic, kind: 'sans-serif' },
  medium: { family: 'Roboto-Medium', source: Roboto_500Medium, kind: 'sans-serif', weight: '500' },
  bold: { family: 'Roboto-Bold', source: Roboto_700Bold, kind: 'sans-serif', weight: '700' },
  heading: { family: 'Raleway-Bold', source: Raleway_700Bold, kind: 'sans-serif', weight: '700' },
  serif: { family: 'Alegreya-Regular', source: Alegreya_400Regular, kind: 'serif' },
  serifItalic: { family: 'Alegreya-Italic', source: Alegreya_400Regular_Italic, kind: 'serif' },
  serifBold: { family: 'Alegreya-Bold', source: Alegreya_700Bold, kind: 'serif', weight: '700' },
  slab: { family: 'RobotoSlab-Regular', source: RobotoSlab_400Regular, kind: 'serif' },
  slabBold: { family: 'RobotoSlab-Bold', source: RobotoSlab_700Bold, kind: 'serif', weight: '700' },
  icons: { family: 'tavora-icons', source: iconFont, kind: 'icons' },
} satisfies Record<string, FontFile>

/** Spread one into a style (`...fonts.bold`) instead of writing `fontFamily` or `fontWeight`. */
export const fonts = {
  regular: fontLoader.styleOf(files.regular),
  medium: fontLoader.styleOf(files.medium),
  bold: fontLoader.styleOf(files.bold),
  // Raleway's own digits sink below the line like lower-case letters: "250" looks uneven.
  heading: { ...fontLoader.styleOf(files.heading), fontVariant: ['lining-nums' as const] },
  icons: fontLoader.styleOf(files.icons),
}

/**
 * The order is regular, bold, italic. All three have the same type, so the compiler does not
 * notice a swap.
 */
const readerFont = (name: string, regular: FontFile, bold: FontFile, italic: FontFile) => ({
  name,
  regular: fontLoader.styleOf(regular),
  bold: fontLoader.styleOf(bold),
  italic: fontLoader.styleOf(italic),
  hasRaisedDigits: true,
})

/**
 * Has its own name because it is both the first entry of the list and the fallback of
 * `getReaderFont`.
 */
const sansReaderFont = readerFont('Roboto', files.regular, files.bold, files.italic)

/** The fonts that the reader offers. The setting `fontFamily` holds the index of the chosen one. */
export const readerFonts = [
  sansReaderFont,
  readerFont('Alegreya', files.serif, files.serifBold, files.serifItalic),
  {
    // It has no italics, and lacks most of the raised digits that number the verses.
    ...readerFont('Roboto Slab', files.slab, files.slabBold, files.serifItalic),
    hasRaisedDigits: false,
  },
]

/**
 * An index without an entry, such as 3 in this list of three, gives Roboto. As the setting stores
 * a position, reordering the list would change the font of readers who have already chosen; add
 * new ones at the end.
 */
export const getReaderFont = (fontFamily: number) => readerFonts[fontFamily] ?? sansReaderFont

/**
 * `ThemeProvider` waits for this together with the stored theme before it renders its children.
 */
export function loadAppFonts() {
  return fontLoader.load(Object.values(files))
}

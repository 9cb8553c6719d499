/*
 * Checks that only a variant in the heading font, with a combining accent or in Yoruba, asks for
 * another font.
 */
import { activateDictionary } from '@/i18n/translate'

import { misplacesAccents, type TextVariant } from './typography'

it.each<[TextVariant, string, boolean]>([
  ['headingSix', 'Àwọn Ẹsẹ Ìrànwọ́', true],
  ['headingSix', 'Évangile, Tiếng Việt', false],
  ['bodyText', 'Ìrànwọ́', false],
])('%s with "%s" needs another font: %s', (variant, text, expected) =>
  expect(misplacesAccents(variant, text)).toBe(expected),
)

// Stays last: nothing here resets the language, and the French case above would then fail.
it('sets all headings alike in Yoruba', () => {
  activateDictionary('yo')
  expect(misplacesAccents('headingFour', 'Bíbélì Mi')).toBe(true)
})

import { colorNames } from '@/theme/palettes'

import { getHighlightStyle } from './getHighlightStyle'

function luminance(hex = '') {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(
    (at) => ((parseInt(hex.slice(at, at + 2), 16) / 255 + 0.055) / 1.055) ** 2.4,
  )
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

test.each([...colorNames.map(({ color }) => color), '#87adcc'])(
  'text on %s can be read',
  (color) => {
    const both = [luminance(color), luminance(getHighlightStyle(color, '#003136')?.color)]
    expect((Math.max(...both) + 0.05) / (Math.min(...both) + 0.05)).toBeGreaterThanOrEqual(4.5)
  },
)

test('a translucent colour takes its text colour from the page that shows through', () => {
  const textColorOn = (page: string) =>
    luminance(getHighlightStyle('rgba(4,210,231,0.2)', page)?.color)
  expect(textColorOn('#003136')).toBeGreaterThan(0.9)
  expect(textColorOn('#FFFFFF')).toBeLessThan(0.1)
})

test('an invalid colour highlights nothing', () => {
  expect(getHighlightStyle('url(x)', '#FFFFFF')).toBeUndefined()
})

import { placeVerseTooltip, TOOLTIP_HEIGHT } from './placeVerseTooltip'

const visible = { top: 100, bottom: 700 }
const chapterTop = -2000

test.each([
  ['above a verse in the middle', { top: 400, bottom: 480 }, false, 340],
  ['below a verse at the top', { top: 130, bottom: 210 }, true, 218],
  ['in sight on a verse that fills the page', { top: 20, bottom: 900 }, true, 692 - TOOLTIP_HEIGHT],
])('the tooltip of a scrolled chapter is placed %s', (_, verse, isBelow, topOnScreen) => {
  expect(placeVerseTooltip(verse, visible, chapterTop)).toEqual({
    top: topOnScreen - chapterTop,
    isBelow,
  })
})

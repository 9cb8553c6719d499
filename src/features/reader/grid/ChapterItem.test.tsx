/*
 * Follows the fill of one cell through a download and its deletion, under fake timers. Reading the
 * width both before and after time passes tells a gradual change from an immediate one.
 */
import { act, render, screen } from '@testing-library/react-native'

import type { DownloadProgress } from '@/core/records/download'

import { ChapterItem } from './ChapterItem'

jest.useFakeTimers()

const missing = { downloaded: false, downloading: false, percentageDownloaded: 0 }
const cell = (state: Partial<DownloadProgress>) => (
  <ChapterItem chapter={3} state={{ ...missing, ...state }} onPress={jest.fn()} />
)

it('fills as its download goes on, and empties at once when that is deleted', () => {
  const fill = () => screen.queryByTestId('chapter-item-fill')
  // Slightly longer than the fill's animation of 1000 ms, so it has ended by then.
  const wait = () => act(() => jest.advanceTimersByTime(1100))
  render(cell({}))

  screen.rerender(cell({ downloading: true }))
  wait()
  expect(fill()).toHaveStyle({ width: '1%' })

  screen.rerender(cell({ downloaded: true, percentageDownloaded: 1 }))
  // No time has passed yet, so the fill must grow from its sliver and not jump to the full width.
  expect(fill()).toHaveStyle({ width: '1%' })
  wait()
  expect(fill()).toHaveStyle({ width: '100%' })

  screen.rerender(cell({}))
  // Checked without waiting, since an emptied cell must not shrink slowly.
  expect(fill()).toBeNull()
})

/*
 * Renders the provider around a small button and reads the theme from that button's text colour.
 * Storage is used as it is to carry a choice over a remount, and its read is replaced where it
 * must fail, hang or answer late.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { Text } from '@/components/Text'
import { storage } from '@/platform/storage/storage'

import { ThemeProvider, useTheme } from './ThemeProvider'

const KEY = 'isLightModeEnabled'
const LIGHT_MODE_TEXT = { color: '#242833' }
const DEFAULT_TEXT = { color: '#FFFFFF' }

/**
 * Gathers the value of each render, because the final style alone would hide a brief first render
 * in the wrong theme.
 */
const renderedThemes = new Set<boolean>()

function Switch() {
  const { isLightMode, toggleTheme } = useTheme()
  renderedThemes.add(isLightMode)
  return <Text onPress={toggleTheme}>Switch</Text>
}

function start() {
  renderedThemes.clear()
  render(<Switch />, { wrapper: ThemeProvider })
  // The provider renders nothing while it waits up to 1000 ms for the stored theme, so the search
  // must last longer than that.
  return screen.findByText('Switch', {}, { timeout: 3000 })
}

it('switches the theme in place, and starts with it the next time without a flash', async () => {
  const text = await start()
  expect(text).toHaveStyle(DEFAULT_TEXT)
  fireEvent.press(text)
  expect(text).toHaveStyle(LIGHT_MODE_TEXT)
  expect(await storage.getItem(KEY)).toBe('true')

  screen.unmount()
  expect(await start()).toHaveStyle(LIGHT_MODE_TEXT)
  expect([...renderedThemes]).toEqual([true])
})

it.each([
  ['fails', () => Promise.reject(new Error('Unreadable'))],
  ['never responds', () => new Promise<never>(jest.fn())],
])('starts in dark mode when the store %s', async (_, getItem) => {
  jest.spyOn(storage, 'getItem').mockImplementationOnce(getItem)
  expect(await start()).toHaveStyle(DEFAULT_TEXT)
})

it('applies a light mode that is read late', async () => {
  let respond: (text: string) => void = jest.fn()
  jest.spyOn(storage, 'getItem').mockReturnValueOnce(new Promise((resolve) => (respond = resolve)))
  const text = await start()
  // By now the time limit has passed and dark mode shows; this late answer arrives through
  // `eventually`.
  await act(() => Promise.resolve(respond('true')))
  expect(text).toHaveStyle(LIGHT_MODE_TEXT)
})

import { fireEvent, render, screen } from '@testing-library/react-native'

import { fireButtonTap } from '@/core/analytics'

import { Button } from './Button'
import { IconButton } from './IconButton'

jest.mock('@/core/analytics')

const onPress = jest.fn()
const press = () => fireEvent.press(screen.getByRole('button'))

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
})

it.each([
  [{}, 1],
  [{ isLoading: true }, 0],
  [{ disabled: true }, 0],
])('a button with %j acts and reports %i times', (state, times) => {
  render(<Button text="Log in" analyticsName="logIn" onPress={onPress} {...state} />)
  press()
  expect(onPress).toHaveBeenCalledTimes(times)
  expect(fireButtonTap).toHaveBeenCalledTimes(times)
})

it('a throttled icon button counts one press a second', () => {
  render(<IconButton name="skip-next" aria-label="Next" shouldThrottle onPress={onPress} />)
  const counts = [0, 500, 499, 1].map((pause) => {
    jest.advanceTimersByTime(pause)
    press()
    return onPress.mock.calls.length
  })
  expect(counts).toEqual([1, 1, 1, 2])
})

import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'
import { AccessibilityInfo } from 'react-native'

import { appState } from '@/platform/appState/appState'

import { Button } from '../controls/Button'
import { Snackbar } from './Snackbar'

type Screens = Record<'Home' | 'List' | 'Detail', undefined>
const Stack = createStackNavigator<Screens>()
const navigation = createNavigationContainerRef<Screens>()
const commit = jest.fn()
const restore = jest.fn()
const subscribe = jest.spyOn(appState, 'subscribe')

function List() {
  const [pending, setPending] = useState<number[]>([])
  const [visible, setIsVisible] = useState(false)
  const [renders, setRenders] = useState(0)
  const settle = (report: jest.Mock) => (ids: number[]) => {
    report(ids)
    setPending([])
  }

  return (
    <>
      <Button
        text="Delete"
        onPress={() => {
          setPending([...pending, pending.length + 1])
          setIsVisible(true)
        }}
      />
      <Button text="Inform" onPress={() => setIsVisible(true)} />
      <Button text="Re-render" onPress={() => setRenders(renders + 1)} />
      <Snackbar
        visible={visible}
        setIsVisible={setIsVisible}
        labelText="Done"
        extraData={[...pending]}
        onTimeoutCall={settle(commit)}
        onButtonPress={settle(restore)}
      />
    </>
  )
}

const Empty = () => null
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }))
const wait = (time: number) => act(() => jest.advanceTimersByTime(time))

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
        <Stack.Screen name="Home" component={Empty} />
        <Stack.Screen name="List" component={List} />
        <Stack.Screen name="Detail" component={Empty} />
      </Stack.Navigator>
    </NavigationContainer>,
  )
  act(() => navigation.navigate('List'))
})

it('commits all deletions six seconds after the last, however often the screen re-renders', () => {
  press('Delete')
  wait(4000)
  press('Delete')
  wait(5999)
  press('Re-render')
  expect(commit).not.toHaveBeenCalled()
  wait(1)
  expect(commit.mock.calls).toEqual([[[1, 2]]])
  expect(screen.queryByText('Done')).toBeNull()
})

it.each([
  ['covered', () => navigation.navigate('Detail')],
  ['closed', () => navigation.goBack()],
  ['in the background', () => subscribe.mock.lastCall?.[0]('background')],
])('commits at once, and only once, when the screen is %s', (_, leave) => {
  press('Delete')
  act(leave)
  expect(commit.mock.calls).toEqual([[[1]]])
  wait(20_000)
  expect(commit).toHaveBeenCalledTimes(1)
})

it('never commits what was undone', () => {
  press('Delete')
  press('Undo')
  wait(20_000)
  act(() => navigation.goBack())
  expect(restore.mock.calls).toEqual([[[1]]])
  expect(commit).not.toHaveBeenCalled()
})

it('only informs when nothing is pending', () => {
  press('Inform')
  expect(screen.getByText('Done')).toBeTruthy()
  expect(screen.queryByText('Undo')).toBeNull()
  wait(6000)
  expect(screen.queryByText('Done')).toBeNull()
  expect(commit).not.toHaveBeenCalled()
})

it('is announced once by a screen reader', () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions')
  press('Inform')
  wait(1000)
  press('Re-render')
  wait(1000)
  expect(announce.mock.calls).toEqual([['Done', { queue: true }]])
})

import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { Linking } from 'react-native'

import { type GlobalDialogOptions, show } from '@/core/dialog'

import { GlobalDialog } from './GlobalDialog'
import { openUrl } from '../openUrl'

const open = (options: GlobalDialogOptions) => act(() => show(options))
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }))
const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time))
const actionLabels = () =>
  screen.queryAllByRole('button').map(({ props }) => String(props.accessibilityLabel))

beforeEach(() => {
  jest.useFakeTimers()
  render(<GlobalDialog />)
})

describe('the dialog', () => {
  const later = { text: 'Later', index: 1, onPress: jest.fn() }

  it.each<[GlobalDialogOptions, string[]]>([
    [{}, ['OK']],
    [{ cancelText: 'No' }, ['No', 'OK']],
    [{ cancelText: 'No', onCancel: null }, ['OK']],
    [{ cancelText: 'No', tertiaryActionItem: later }, ['No', 'Later', 'OK']],
    [{ noActions: true, showCloseIcon: true }, ['Close']],
  ])('given %j offers %j, whatever it showed before', (options, labels) => {
    open({ confirmText: 'Earlier', cancelText: 'Earlier too' })
    open(options)
    expect(actionLabels()).toEqual(labels)
  })

  it('closes on a tap outside it, unless it has only just opened, without running a handler', async () => {
    const handler = jest.fn()
    const pressOutside = () =>
      fireEvent.press(screen.getByTestId('modal-backdrop', { includeHiddenElements: true }))
    open({ title: 'Delete?', cancelText: 'No', onCancel: handler, onConfirm: handler })
    pressOutside()
    expect(screen.getByText('Delete?')).toBeTruthy()
    await wait(300)
    pressOutside()
    expect(screen.queryByText('Delete?')).toBeNull()
    expect(handler).not.toHaveBeenCalled()
  })

  it('lets a confirm handler show the next dialog', () => {
    open({ displayNewDialogOnConfirm: true, onConfirm: () => show({ title: 'Next' }) })
    press('OK')
    expect(screen.getByText('Next')).toBeTruthy()
    press('OK')
    expect(screen.queryByText('Next')).toBeNull()
  })

  it('stays open when a handler throws', () => {
    open({
      title: 'Delete?',
      onConfirm() {
        throw new Error('Failed')
      },
    })
    press('OK')
    expect(screen.getByText('Delete?')).toBeTruthy()
  })
})

describe('openUrl', () => {
  const openURL = jest.spyOn(Linking, 'openURL')
  beforeEach(() => openURL.mockReset().mockResolvedValue())

  it.each([
    ['http://example.org/a', 'http://example.org/a'],
    ['httpbin.example/a', 'https://httpbin.example/a'],
    [' example.org:8080 ', 'https://example.org:8080'],
  ])('opens %j as %j once the user agrees', async (input, url) => {
    act(() => openUrl(input))
    await wait(1000)
    expect(openURL).not.toHaveBeenCalled()
    press('Continue')
    await wait(400)
    expect(openURL.mock.calls).toEqual([[url]])
  })

  it.each(['javascript:alert(1)', 'httpx://example.org', 'file:///etc/passwd', ''])(
    'rejects %j',
    (input) => {
      act(() => openUrl(input))
      expect(screen.getByText('Error opening link')).toBeTruthy()
    },
  )

  it('shows an error when the device cannot open the URL', async () => {
    openURL.mockRejectedValue(new Error('No browser'))
    act(() => openUrl('example.org'))
    press('Continue')
    await wait(800)
    expect(screen.getByText('Error opening link')).toBeTruthy()
  })
})

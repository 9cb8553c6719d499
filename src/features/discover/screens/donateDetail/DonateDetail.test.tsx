import { fireEvent, render, screen, waitFor } from '@testing-library/react-native'

import { GlobalDialog } from '@/components/overlays/GlobalDialog'
import { openInBrowser } from '@/platform/browser/openInBrowser'

import { DonateDetail } from './DonateDetail'

jest.mock('@/platform/browser/openInBrowser', () => ({
  openInBrowser: jest.fn(() => Promise.resolve()),
}))

it('opens the donate page once the user has agreed', async () => {
  render(
    <>
      <DonateDetail />
      <GlobalDialog />
    </>,
  )
  fireEvent.press(screen.getByTestId('donateOnline'))
  expect(openInBrowser).not.toHaveBeenCalled()

  fireEvent.press(await screen.findByLabelText('Continue'))
  await waitFor(() =>
    expect(openInBrowser).toHaveBeenCalledWith(expect.stringMatching(/\/donate$/)),
  )
})

import { act, renderHook, waitFor } from '@testing-library/react-native'
import type { PropsWithChildren } from 'react'
import { Provider } from 'react-redux'

import { registerDialog } from '@/core/dialog'
import { deletePlaylist } from '@/features/playlists/playlistActions'
import { appState } from '@/platform/appState/appState'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, sampleUsers } from '@dev/testing/testStore'

import { useDeleteWithUndo } from './useDeleteWithUndo'

const services = setUpLocalServices()

it('queues a deletion that is being sent when the app is left, and reports no record that is gone', async () => {
  const show = jest.fn()
  registerDialog({ show, hide: jest.fn() })
  const subscribe = jest.spyOn(appState, 'subscribe')
  await services.addRule({ path: '*/603', method: 'DELETE', status: 404, delay_ms: 300, times: 2 })
  const store = createTestStore({ user: sampleUsers.ann })
  const { result } = renderHook(
    () => useDeleteWithUndo({ remove: ({ id }: { id: string }) => deletePlaylist([id]) }),
    { wrapper: ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider> },
  )

  act(() => result.current.onDelete({ id: '603' }))
  act(() => void result.current.snackbar.onTimeoutCall())
  act(() => subscribe.mock.lastCall?.[0]('background'))
  expect(store.getState().queue.actions).toMatchObject([{ action: 'deletePlaylist' }])
  await waitFor(() => expect(store.getState().queue.actions).toEqual([]), { timeout: 10_000 })
  expect(await services.requests('/603')).toHaveLength(2)
  expect(show).not.toHaveBeenCalled()
})

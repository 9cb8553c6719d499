/*
 * Swaps the whole tree below it for an error screen once rendering has thrown, and reports the
 * error to analytics. Nothing here sets `hasFailed` back, so the way out is the screen's button,
 * which dispatches `relaunch`.
 */
import { Component, type ReactNode } from 'react'

import { GlobalError } from '@/components/failures/GlobalError'
import { events, fireEvent } from '@/core/analytics'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { relaunch } from './relaunch'

/**
 * A function component of its own, since the class below cannot call `useAppDispatch`.
 */
function ErrorScreen() {
  const dispatch = useAppDispatch()
  return (
    <GlobalError
      title="somethingWentWrong"
      supportText="cannotDisplayScreen"
      buttonText="relaunch"
      buttonAction={() => void dispatch(relaunch())}
    />
  )
}

/** A class, because React offers no hook that catches render errors. */
export class ErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false }

  static getDerivedStateFromError() {
    return { hasFailed: true }
  }

  override componentDidCatch(error: unknown) {
    fireEvent(events.UNHANDLED_ERROR_LOG, { error: String(error) })
  }

  override render() {
    return this.state.hasFailed ? <ErrorScreen /> : this.props.children
  }
}

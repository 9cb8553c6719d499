import { Component, type ReactNode } from 'react'

import { GlobalError } from '@/components/GlobalError'
import { events, fireEvent } from '@/core/analytics'
import { restartApp } from '@/platform/restart/restart'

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
    if (!this.state.hasFailed) return this.props.children
    return (
      <GlobalError
        title="somethingWentWrong"
        supportText="cannotDisplayScreen"
        buttonText="relaunch"
        buttonAction={restartApp}
      />
    )
  }
}

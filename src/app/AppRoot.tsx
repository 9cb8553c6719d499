/*
 * Creates the store, waits for its saved state and then mounts the app inside the providers. Until
 * it is known whether a spinner is needed, nothing is rendered in the column and the splash screen
 * is left up.
 */
import { useEffect, useState } from 'react'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'

import { AppColumn } from '@/components/AppColumn'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { lockOrientation } from '@/platform/orientation/orientation'
import { beforeRestart } from '@/platform/restart/restart'
import { hideSplash } from '@/platform/splash/splash'
import { createAppStore } from '@/store/store'
import { ThemeProvider } from '@/theme/ThemeProvider'

import { App } from './App'
import { AppSystemBars } from './AppSystemBars'
import { ErrorBoundary } from './ErrorBoundary'

/** A spinner that flashes by would only delay the first screen. */
const SPINNER_DELAY = 300

/**
 * Created once, outside the components, so a remount keeps the same store.
 */
const { store, persistor, ready } = createAppStore()
beforeRestart(() => persistor.flush())

/** `App` mounts only after the stored state is restored, so that all its effects see that state. */
function FirstScreen({ isRestored }: { isRestored: boolean }) {
  // Runs once, with whichever comes first, spinner or app. The change from one to the other keeps
  // this component mounted.
  useEffect(() => {
    hideSplash()
    lockOrientation('portrait')
  }, [])

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      {isRestored ? (
        <>
          <AppSystemBars />
          <ErrorBoundary>
            <App />
          </ErrorBoundary>
        </>
      ) : (
        <LoadingIndicator />
      )}
    </SafeAreaProvider>
  )
}

export function AppRoot() {
  // Undefined while undecided, false once the spinner is due, true after the restore.
  const [isRestored, setIsRestored] = useState<boolean>()

  useEffect(() => {
    void ready.then(() => setIsRestored(true))
    // If the restore took 100 ms, the timer finds true at 300 ms and keeps it. If it takes 500 ms,
    // the spinner shows for the last 200.
    const timer = setTimeout(() => setIsRestored((known) => known ?? false), SPINNER_DELAY)
    return () => clearTimeout(timer)
  }, [])

  return (
    <Provider store={store}>
      <ThemeProvider>
        <AppColumn>{isRestored !== undefined && <FirstScreen isRestored={isRestored} />}</AppColumn>
      </ThemeProvider>
    </Provider>
  )
}

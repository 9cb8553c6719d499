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
import { AppStatusBar } from './AppStatusBar'
import { ErrorBoundary } from './ErrorBoundary'

const { store, persistor, ready } = createAppStore()
beforeRestart(() => persistor.flush())

/** `App` mounts only after the stored state is restored, so that all its effects see that state. */
function RestoredApp() {
  const [isRestored, setIsRestored] = useState(false)

  useEffect(() => {
    hideSplash()
    lockOrientation('portrait')
    void ready.then(() => setIsRestored(true))
  }, [])

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      {isRestored ? (
        <>
          <AppStatusBar />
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
  return (
    <Provider store={store}>
      <ThemeProvider>
        <AppColumn>
          <RestoredApp />
        </AppColumn>
      </ThemeProvider>
    </Provider>
  )
}

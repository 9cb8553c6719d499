import { type ComponentType, useEffect, useState } from 'react'

import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { whenIdle } from '@/core/utils/whenIdle'
import { useOnRetry } from '@/store/shared/hooks/useOnRetry'

import { followLanguage } from './followLanguage'
import { ScreenLoadFailure } from './ScreenLoadFailure'

const loaders: (() => Promise<unknown>)[] = []

/**
 * A code-split screen. Once its chunk is loaded it renders synchronously; `React.lazy` would show a
 * fallback even then, and would never retry after a failure.
 */
export function lazyScreen<Name extends string, Props extends object>(
  importScreen: () => Promise<{ [N in Name]: ComponentType<Props> }>,
  name: Name,
) {
  let loaded: ComponentType<Props> | undefined

  async function load() {
    loaded ??= (await importScreen())[name]
    return loaded
  }
  loaders.push(load)

  function LazyScreen(props: Props) {
    const [{ Screen, hasFailed }, setState] = useState({ Screen: loaded, hasFailed: false })

    useEffect(() => {
      if (Screen || hasFailed) return
      load().then(
        (fetched) => setState({ Screen: fetched, hasFailed: false }),
        () => setState({ Screen: undefined, hasFailed: true }),
      )
    }, [Screen, hasFailed])
    useOnRetry(() => hasFailed && setState({ Screen: undefined, hasFailed: false }))

    if (Screen) return <Screen {...props} />
    return hasFailed ? <ScreenLoadFailure /> : <LoadingIndicator />
  }

  return Object.assign(followLanguage(LazyScreen), { load })
}

/** Preloads every screen while the app is idle, the given one first. */
export async function preloadScreens(first: { load: () => Promise<unknown> }) {
  for (const load of [first.load, ...loaders]) {
    await whenIdle()
    await load().catch(() => {
      // The screen tries again when it is opened.
    })
  }
}

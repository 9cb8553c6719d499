import { useLayoutEffect } from 'react'

import { useSetHeader } from './headerOptions'

/** Puts the title into the header of the screen. */
export function useScreenTitle(title: string | undefined) {
  const setHeader = useSetHeader()
  useLayoutEffect(() => setHeader({ title }), [setHeader, title])
}

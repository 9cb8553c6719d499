import { type ReactNode, startTransition, useEffect, useState } from 'react'

import { whenIdle } from '@/core/utils/whenIdle'

/** Renders its children once the screen around them shows, for what it can do without until then. */
export function AfterFirstFrame({ children }: { children: ReactNode }) {
  const [isDue, setIsDue] = useState(false)
  useEffect(() => void whenIdle().then(() => startTransition(() => setIsDue(true))), [])
  return isDue && children
}

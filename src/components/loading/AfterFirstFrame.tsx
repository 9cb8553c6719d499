import { type ReactNode, startTransition, useEffect, useState } from 'react'

import { whenIdle } from '@/core/utils/whenIdle'

/** Renders its children after the screen's first frame, for parts that can appear later. */
export function AfterFirstFrame({ children }: { children: ReactNode }) {
  const [isDue, setIsDue] = useState(false)
  useEffect(() => void whenIdle().then(() => startTransition(() => setIsDue(true))), [])
  return isDue && children
}

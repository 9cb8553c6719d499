import { useState } from 'react'

import { useLatest } from './useLatest'

type AnyFunction = (...args: unknown[]) => unknown

/**
 * A copy of the record whose functions stay the same at every render, and call the latest ones. As
 * props they do not re-render a `memo`.
 */
export function useStableFunctions<Fields extends object | undefined>(fields: Fields): Fields {
  const latest = useLatest(fields as Record<string, AnyFunction> | undefined)
  const [stable] = useState(() => new Map<string, AnyFunction>())
  if (!fields) return fields

  const entries = Object.entries(fields).map(([name, value]: [string, unknown]) => {
    if (typeof value !== 'function') return [name, value]
    if (!stable.has(name)) stable.set(name, (...args) => latest.current?.[name]?.(...args))
    return [name, stable.get(name)]
  })
  return Object.fromEntries(entries) as Fields
}

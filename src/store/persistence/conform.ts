import { isRecord } from '@/core/utils/isRecord'
import { isSafeKey } from '@/core/utils/isSafeKey'

import { storedChecks } from './storedChecks'

const passes = (path: string, value: unknown) => storedChecks[path]?.(value) ?? true

/**
 * The stored value in the shape of the initial one: at any depth, a field that is missing or of
 * another type gets its initial value, and an unusable entry leaves its list or map.
 */
export function conform(initial: unknown, stored: unknown, path: string): unknown {
  if (stored === undefined || stored === null || !passes(path, stored)) return initial
  const isUsable = (entry: unknown) => passes(`${path}.*`, entry)

  if (Array.isArray(initial)) {
    if (!Array.isArray(stored)) return initial
    return stored.filter((item) => item !== null && isUsable(item))
  }
  if (isRecord(initial)) {
    if (!isRecord(stored)) return initial
    const isMapOfMaps = `${path}.*.*` in storedChecks
    const others = Object.entries(stored)
      .filter(([key]) => !(key in initial) && isSafeKey(key))
      .filter(([key, value]) => isUsable(value) && passes(`${path}.${key}`, value))
      .map(([key, value]) => [key, isMapOfMaps ? conform({}, value, `${path}.*`) : value] as const)
    const known = Object.entries(initial).map(
      ([key, value]) => [key, conform(value, stored[key], `${path}.${key}`)] as const,
    )
    return Object.fromEntries([...known, ...others])
  }
  // These stand for "none yet" and say nothing about the type.
  if (initial === undefined || initial === null || initial === false) return stored
  return typeof stored === typeof initial ? stored : initial
}

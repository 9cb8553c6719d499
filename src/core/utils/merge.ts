import { isRecord } from './isRecord'
import { isSafeKey } from './isSafeKey'

export type DeepPartial<T> = T extends readonly (infer Item)[]
  ? readonly DeepPartial<Item>[]
  : T extends object
    ? { [Key in keyof T]?: DeepPartial<T[Key]> }
    : T

function mergeValues(base: unknown, overlay: unknown): unknown {
  if (overlay === undefined) return base

  if (Array.isArray(overlay)) {
    const items: unknown[] = Array.isArray(base) ? base : []
    const length = Math.max(items.length, overlay.length)
    return Array.from({ length }, (_, index) => mergeValues(items[index], overlay[index]))
  }

  if (!isRecord(overlay)) return overlay

  const merged = isRecord(base) ? { ...base } : {}
  for (const [key, value] of Object.entries(overlay)) {
    if (isSafeKey(key) && value !== undefined) merged[key] = mergeValues(merged[key], value)
  }
  return merged
}

/**
 * Lays `overlay` over `base` at every depth, changing neither. Lists merge position by position;
 * `undefined` keeps what is there, `null` replaces it.
 */
export function merge<T>(base: T, overlay: NoInfer<DeepPartial<T> | T> | undefined): T
export function merge(base: unknown, overlay: unknown) {
  return mergeValues(base, overlay)
}

/** Looks up an id from outside, which may be the name of an inherited member such as "toString". */
export const getOwn = <Value>(map: Record<string, Value> | undefined, key?: string | null) =>
  map && key && Object.hasOwn(map, key) ? map[key] : undefined

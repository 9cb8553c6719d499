const PROTOTYPE_KEYS = new Set(['__proto__', 'constructor', 'prototype'])

/** False for keys through which untrusted data could pollute an object's prototype. */
export const isSafeKey = (key: string) => !PROTOTYPE_KEYS.has(key)

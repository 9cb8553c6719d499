const PROTOTYPE_KEYS = new Set(['__proto__', 'constructor', 'prototype'])

/** False for the keys through which data from outside could reach an object's prototype. */
export const isSafeKey = (key: string) => !PROTOTYPE_KEYS.has(key)

/** False for keys that every object answers to, or through which its prototype could be polluted. */
export const isSafeKey = (key: string) => !(key in Object.prototype) && key !== 'prototype'

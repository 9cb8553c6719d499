const randomPart = () => Math.random().toString(36).slice(2, 10)

/** An id that is unique across launches, so it may be stored. Not suitable as a secret. */
export const uniqueId = (prefix = '') => `${prefix}${Date.now().toString(36)}${randomPart()}`

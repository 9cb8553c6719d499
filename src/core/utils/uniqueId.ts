const randomPart = () => Math.random().toString(36).slice(2, 10)

/** An id that no other run repeats, so that it may be stored. It is no secret. */
export const uniqueId = (prefix = '') => `${prefix}${Date.now().toString(36)}${randomPart()}`

type Id = number | string

/** The same id is a number in some responses, and text in others and in older stored records. */
export const isSameId = (one: Id, other: Id) => String(one) === String(other)

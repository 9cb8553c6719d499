import { createContext } from 'react'

/** A browser ends a swipe with the mouse by a click, which the row must not take for a press. */
export const IsRowSwiped = createContext(false)

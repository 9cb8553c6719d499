/** Phones select no text by tapping. */
export const preventDoubleClickSelection = () => undefined

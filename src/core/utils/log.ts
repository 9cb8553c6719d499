/**
 * The app's debug trace, and the one place for a breakpoint on failures that the user is not told
 * about. It writes nothing, because traced values may hold tokens and private notes.
 */
export const log: (label: string, ...values: unknown[]) => void = () => undefined

import type { Focus } from './types'

// Phones move the focus by themselves.
const nothing = {}
export const inertIf: Focus['inertIf'] = () => nothing
export const unfocusable: Focus['unfocusable'] = { focusable: false }
export const useScreenFocus: Focus['useScreenFocus'] = () => nothing
export const enableSpaceKey: Focus['enableSpaceKey'] = () => undefined

import type { Focus } from './types'

// Phones move the focus by themselves.
export const inertIf: Focus['inertIf'] = () => ({})
export const unfocusable: Focus['unfocusable'] = { focusable: false }
export const useScreenFocus: Focus['useScreenFocus'] = () => undefined
export const enableSpaceKey: Focus['enableSpaceKey'] = () => undefined

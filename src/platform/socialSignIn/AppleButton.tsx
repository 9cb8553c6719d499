import type { SystemAppleButton } from './types'

export const AppleButton: SystemAppleButton = undefined

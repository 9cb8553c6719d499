import type { UseMouseScrolling } from './types'

export const useMouseScrolling: UseMouseScrolling = () => undefined

import type { FullWindowProps } from './types'

export const FullWindow = ({ children }: FullWindowProps) => children

import type { RenderListScrollView } from './types'

export const renderListScrollView: RenderListScrollView = undefined

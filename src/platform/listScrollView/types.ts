import type { FlashListProps } from '@shopify/flash-list'

/** A recycling list's scroll view. Undefined for the list's own. */
export type RenderListScrollView = FlashListProps<unknown>['renderScrollComponent']

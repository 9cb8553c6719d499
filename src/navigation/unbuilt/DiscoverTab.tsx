import { TabHeader } from '@/components/TabHeader'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'

/** Until the Discover home is built, its header leads to the finder. */
export function DiscoverTab({ navigation }: ScreenProps<'DISCOVER'>) {
  return (
    <TabHeader title="discover" onSearchPress={() => navigation.navigate(Routes.DISCOVER_SEARCH)} />
  )
}

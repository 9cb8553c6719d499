import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import image from '@/resources/images/discover_search.png'

import { UnbuiltTab } from './UnbuiltTab'

export function DiscoverTab({ navigation }: ScreenProps<'DISCOVER'>) {
  const openFinder = () => navigation.navigate(Routes.DISCOVER_SEARCH)
  return <UnbuiltTab title="discover" image={image} onSearchPress={openFinder} />
}

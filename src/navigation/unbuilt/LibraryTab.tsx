import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import image from '@/resources/images/library_search.png'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'

import { UnbuiltTab } from './UnbuiltTab'

export function LibraryTab({ navigation }: ScreenProps<'MY_LIBRARY'>) {
  const openSearch = useNoConnectionCallback(() => navigation.navigate(Routes.MY_LIBRARY_SEARCH))
  return <UnbuiltTab title="myLibrary" image={image} onSearchPress={openSearch} />
}

import { TabHeader } from '@/components/TabHeader'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'

export function LibraryTab({ navigation }: ScreenProps<'MY_LIBRARY'>) {
  const openSearch = useNoConnectionCallback(() => navigation.navigate(Routes.MY_LIBRARY_SEARCH))
  return <TabHeader title="myLibrary" onSearchPress={openSearch} />
}

import { SearchTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'

import { BibleSearch } from './BibleSearch'
import { DiscoverSearch } from './DiscoverSearch'
import { LibrarySearch } from './LibrarySearch'

export function Search({ route }: ScreenProps<'MY_BIBLE_SEARCH' | 'MY_LIBRARY_SEARCH'>) {
  switch (route.params?.type) {
    case SearchTypes.MY_LIBRARY:
      return <LibrarySearch />
    case SearchTypes.DISCOVER:
      return <DiscoverSearch />
    default:
      return <BibleSearch />
  }
}

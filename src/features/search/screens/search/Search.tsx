import { SearchTypes } from '@/core/appTypes'
import type { ScreenProps } from '@/core/screenProps'

import { BibleSearch } from './BibleSearch'
import { LibrarySearch } from './LibrarySearch'

/** The search of the Bible tab and of the Library tab. */
export function Search({ route }: ScreenProps<'MY_BIBLE_SEARCH' | 'MY_LIBRARY_SEARCH'>) {
  return route.params?.type === SearchTypes.MY_LIBRARY ? <LibrarySearch /> : <BibleSearch />
}

import { ListItemTypes, SearchTypes } from '@/core/appTypes'
import { navigate, openTab, type Destination } from '@/core/navigationRef'
import type { WireBible } from '@/core/records/bible'
import type { WireCountry, WireLanguage } from '@/core/records/geography'
import { Routes } from '@/core/routes'

/** Verse rows are not included: `useNavigateToVerse` opens those. */
export type RoutedRow =
  | ({ type: 'BIBLE' } & WireBible)
  | ({ type: 'LANGUAGE' } & WireLanguage)
  | ({ type: 'COUNTRY' } & WireCountry)
  | { type: 'PLAN' | 'PLAN_IN_PROGRESS' | 'CHECK' | 'PLAYLIST'; id: string | number }
  | { type: 'BOOK'; bibleId: string; bookId: string; bookName: string }
  | { type: 'COLLECTION_PLAYLIST'; playlistId: number; name: string; itemCount: number }

interface RowPress {
  item: RoutedRow
  /** The navigation of the screen that shows the row. */
  navigation: { popToTop(): void }
  /** Dispatches the catalogue's thunk, which a shared component may not import. */
  setMyBible: (bible: WireBible) => unknown
  searchType?: SearchTypes
  /** Given while a Bible is being chosen for a translation: it gets the Bible instead. */
  onBibleSelectedToTranslate?: (bible: WireBible) => void
}

/** Opens the target of a search or finder row. */
export function onListItemPressed(press: RowPress) {
  const { item, navigation, setMyBible, onBibleSelectedToTranslate } = press
  const isDiscover = press.searchType === SearchTypes.DISCOVER
  // The choice for a translation has a stack of its own.
  const openCatalogue = (...page: Destination) =>
    onBibleSelectedToTranslate ? navigate(...page) : openTab(Routes.TABS_DISCOVER, ...page)

  switch (item.type) {
    case ListItemTypes.BIBLE:
      if (onBibleSelectedToTranslate) return onBibleSelectedToTranslate(item)
      setMyBible(item)
      navigation.popToTop()
      return openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE)

    case ListItemTypes.BOOK: {
      const { bibleId, bookId, bookName: title } = item
      return openTab(Routes.TABS_BIBLE, Routes.CHAPTER_SELECT, { bibleId, bookId, title })
    }

    case ListItemTypes.LANGUAGE:
      return openCatalogue(Routes.DISCOVER_LANGUAGE_DETAIL, {
        language: item,
        showHeader: true,
        onBibleSelectedToTranslate,
      })

    case ListItemTypes.COUNTRY:
      return openCatalogue(Routes.DISCOVER_COUNTRY_DETAIL, {
        country: item,
        onBibleSelectedToTranslate,
      })

    case ListItemTypes.PLAN:
    case ListItemTypes.PLAN_IN_PROGRESS:
    case ListItemTypes.CHECK: {
      const params = { planId: String(item.id) }
      return isDiscover
        ? openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_PLAN_DETAILS, params)
        : openTab(Routes.TABS_LIBRARY, Routes.PLAN_DETAILS, params)
    }

    case ListItemTypes.PLAYLIST: {
      const params = { playlistId: String(item.id) }
      return isDiscover
        ? openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_PLAYLIST_DETAILS, params)
        : openTab(Routes.TABS_LIBRARY, Routes.PLAYLIST_DETAILS, params)
    }

    case ListItemTypes.COLLECTION_PLAYLIST:
      return openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_PLAYLIST_DETAILS, {
        playlistId: String(item.playlistId),
        title: item.name,
      })
  }
}

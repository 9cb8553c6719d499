import { useNavigation } from '@react-navigation/native'
import { useCallback } from 'react'

import { onListItemPressed, type RoutedRow } from '@/components/rows/onListItemPressed'
import type { SearchTypes } from '@/core/appTypes'
import type { WireBible } from '@/core/records/bible'
import type { ScreenNavigation } from '@/core/screenProps'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { setMyBible } from '../setMyBible'

/** A pressed Bible becomes My Bible, or goes to the translation; a language or country opens. */
export function useOpenCatalogueRow(
  onBibleSelectedToTranslate?: (bible: WireBible) => void,
  searchType?: SearchTypes,
) {
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()

  return useCallback(
    (item: RoutedRow) => {
      // The second press of a double tap lands on a screen that is already closing.
      if (!navigation.isFocused()) return
      onListItemPressed({
        item,
        navigation,
        setMyBible: (bible) => dispatch(setMyBible(bible)),
        searchType,
        onBibleSelectedToTranslate,
      })
    },
    [dispatch, navigation, onBibleSelectedToTranslate, searchType],
  )
}

import { useCallback, useState } from 'react'
import { View } from 'react-native'

import { SearchBar } from '@/components/fields/SearchBar'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { ListItemTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { useSharedStyles } from '@/theme/sharedStyles'

import { setMyBible } from '../../setMyBible'
import {
  DownloadedBibles,
  LanguageBibles,
  SearchResults,
  type SelectableRow,
} from './selectBibleLists'

/** Chooses My Bible: among those of the interface language, by a search, or offline. */
export function SelectBible({ navigation, route }: ScreenProps<'SELECT_BIBLE_INDEX'>) {
  const shared = useSharedStyles()
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const [displayText, setDisplayText] = useState('')
  const [searchText, setSearchText] = useState('')
  useScreenTitle(route.params?.title ?? translateText('selectBible'))

  function onChangeText(text: string) {
    setDisplayText(text)
    if (!text) setSearchText('')
  }

  const onItemPressed = useCallback(
    (row: SelectableRow) => {
      if (!navigation.isFocused()) return
      if (row.type === ListItemTypes.BIBLE) {
        dispatch(setMyBible(row))
        openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE)
      } else if (row.type === ListItemTypes.COUNTRY) {
        navigation.navigate(Routes.SELECT_BIBLE_COUNTRY, { country: row })
      } else {
        navigation.navigate(Routes.SELECT_BIBLE_LANGUAGE, { language: row })
      }
    },
    [dispatch, navigation],
  )

  if (!isConnected) return <DownloadedBibles onItemPressed={onItemPressed} />

  return (
    <View style={shared.flexContainer}>
      <SearchBar
        value={displayText}
        placeholder={translateText('searchByLanguageCountry')}
        onChangeText={onChangeText}
        onSubmit={(text) => setSearchText(text.trim())}
        containerStyle={[shared.screenPadding, shared.standardSearchBar]}
      />
      {searchText ? (
        <SearchResults searchText={searchText} onItemPressed={onItemPressed} />
      ) : (
        <LanguageBibles onItemPressed={onItemPressed} />
      )}
    </View>
  )
}

import { View } from 'react-native'

import { EmptyList } from '@/components/list/EmptyList'
import { TabHeader } from '@/components/header/TabHeader'
import { SearchTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { getIsBibleWithdrawn, getMyBibleId } from '@/features/bible/bibleSelectors'
import { searchSaveLastFromGlobal } from '@/features/search/searchActions'
import { translateText } from '@/i18n/translate'
import bibleSearch from '@/resources/images/bible_search.png'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { BibleBooks } from './BibleBooks'

/** The Bible tab. */
export function MyBibleContainer({ navigation }: ScreenProps<'MY_BIBLE'>) {
  const dispatch = useAppDispatch()
  const bibleId = useAppSelector(getMyBibleId)
  const isWithdrawn = useAppSelector((state) => getIsBibleWithdrawn(state, bibleId))
  const openSearch = useNoConnectionCallback(() => navigation.navigate(Routes.MY_BIBLE_SEARCH))

  function onSelectBible() {
    dispatch(searchSaveLastFromGlobal('', SearchTypes.BIBLES))
    openTab(Routes.TABS_DISCOVER, Routes.DISCOVER_SEARCH, { lastRoute: Routes.MY_BIBLE })
  }

  if (!bibleId || isWithdrawn) {
    return (
      <View>
        <TabHeader title="myBible" />
        <EmptyList
          image={bibleSearch}
          title={translateText('findABible')}
          buttonProps={{ text: translateText('selectBible'), onPress: onSelectBible }}
        />
      </View>
    )
  }

  return (
    <BibleBooks
      // Another Bible remounts the screen, on its New Testament.
      key={bibleId}
      bibleId={bibleId}
      onMyBibleSearch={openSearch}
      onSelectBible={onSelectBible}
    />
  )
}

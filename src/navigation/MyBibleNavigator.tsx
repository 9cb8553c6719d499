import { SearchTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'

import * as screens from './screens'
import { headers, slideFromSide, Stack } from './stack'

export function MyBibleNavigator() {
  return (
    <Stack.Navigator initialRouteName={Routes.MY_BIBLE} screenOptions={slideFromSide}>
      <Stack.Screen
        name={Routes.MY_BIBLE}
        component={screens.MyBibleContainer}
        options={headers.own}
      />
      <Stack.Screen
        name={Routes.MY_BIBLE_SEARCH}
        component={screens.Search}
        options={headers.own}
        initialParams={{ type: SearchTypes.MY_BIBLE }}
      />
      <Stack.Screen
        name={Routes.MY_BIBLE_SEARCH_PLAYLIST_DETAILS}
        component={screens.PlaylistDetail}
        options={headers.plain}
      />
      <Stack.Screen name={Routes.DOWNLOAD_BOOK_DETAIL} component={screens.DownloadBookDetail} />
      <Stack.Screen name={Routes.CHAPTER_SELECT} component={screens.ChapterSelect} />
      <Stack.Screen name={Routes.VERSE_SELECT} component={screens.VerseSelect} />
    </Stack.Navigator>
  )
}

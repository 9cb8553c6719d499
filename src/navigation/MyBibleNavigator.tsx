import { SearchTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'

import * as screens from './screens'
import { headers, slideFromSide, Stack } from './stack'

export function MyBibleNavigator() {
  return (
    <Stack.Navigator initialRouteName={Routes.MY_BIBLE} screenOptions={slideFromSide}>
      <Stack.Screen name={Routes.MY_BIBLE} component={screens.MyBibleContainer} {...headers.own} />
      <Stack.Screen
        name={Routes.MY_BIBLE_SEARCH}
        component={screens.Search}
        {...headers.own}
        initialParams={{ type: SearchTypes.MY_BIBLE }}
      />
      <Stack.Screen
        name={Routes.MY_BIBLE_SEARCH_PLAYLIST_DETAILS}
        component={screens.PlaylistDetail}
        {...headers.plain}
      />
      <Stack.Screen name={Routes.DOWNLOAD_BOOK_DETAIL} component={screens.DownloadBookDetail} />
      <Stack.Screen name={Routes.CHAPTER_SELECT} component={screens.ChapterSelect} />
      <Stack.Screen name={Routes.VERSE_SELECT} component={screens.VerseSelect} />
    </Stack.Navigator>
  )
}

import { SearchTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'

import * as screens from './screens'
import { headers, slideFromSide, Stack } from './stack'

export function MyLibraryStack() {
  return (
    <Stack.Navigator initialRouteName={Routes.MY_LIBRARY} screenOptions={slideFromSide}>
      <Stack.Screen
        name={Routes.MY_LIBRARY}
        component={screens.MyLibraryComponent}
        {...headers.own}
      />
      <Stack.Screen
        name={Routes.MY_LIBRARY_SEARCH}
        component={screens.Search}
        {...headers.own}
        initialParams={{ type: SearchTypes.MY_LIBRARY }}
      />
      <Stack.Screen name={Routes.NOTES_INDEX} component={screens.Notes} />
      <Stack.Screen name={Routes.NOTES_DETAILS} component={screens.NoteDetail} />
      <Stack.Screen name={Routes.NOTE_EDIT} component={screens.EditNote} {...headers.backAsClose} />
      <Stack.Screen name={Routes.BOOKMARKS_INDEX} component={screens.Bookmarks} />
      <Stack.Screen name={Routes.HIGHLIGHTS_INDEX} component={screens.Highlights} />
      <Stack.Screen name={Routes.PERSONAL_WITNESSING} component={screens.PersonalWitnessing} />
      <Stack.Screen name={Routes.PLAYLIST_INDEX} component={screens.Playlists} />
      <Stack.Screen
        name={Routes.PLAYLIST_DETAILS}
        component={screens.PlaylistDetail}
        {...headers.plain}
      />
      <Stack.Screen
        name={Routes.PLAYLIST_EDIT}
        component={screens.EditPlaylist}
        {...headers.backAsClose}
      />
      <Stack.Screen name={Routes.PLAYLISTS_FEATURED} component={screens.FeaturedPlaylists} />
      <Stack.Screen name={Routes.PLANS_INDEX} component={screens.Plans} />
      <Stack.Screen name={Routes.PLAN_DETAILS} component={screens.PlanDetail} {...headers.plain} />
      <Stack.Screen name={Routes.PLAN_EDIT} component={screens.EditPlan} {...headers.backAsClose} />
      <Stack.Screen name={Routes.PLAN_DAY_EDIT} component={screens.EditPlanDay} />
      <Stack.Screen name={Routes.PLANS_FEATURED} component={screens.FeaturedPlans} />
      <Stack.Screen name={Routes.DOWNLOADS_INDEX} component={screens.Downloads} />
      <Stack.Screen name={Routes.DOWNLOAD_BIBLE_DETAIL} component={screens.DownloadBibleDetail} />
      <Stack.Screen name={Routes.DOWNLOAD_BOOK_DETAIL} component={screens.DownloadBookDetail} />
      <Stack.Screen name={Routes.VERSE_SELECT} component={screens.VerseSelect} />
    </Stack.Navigator>
  )
}

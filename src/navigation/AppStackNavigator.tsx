import { useEffect } from 'react'

import { lazyPart } from '@/components/loading/lazyPart'
import { setAppShown } from '@/core/navigationRef'
import { Routes } from '@/core/routes'

import * as screens from './screens'
import { SelectBibleStack } from './SelectBibleStack'
import { headers, slideFromBottom, Stack } from './stack'
import { TabbedAppNavigator } from './TabbedAppNavigator'
import { TranslateStack } from './TranslateStack'

const PlayerHost = lazyPart(() => import('./PlayerHost'), 'PlayerHost')

/** The tabs, the screens that open over them, and the player shared by all of them. */
export function AppStackNavigator() {
  useEffect(() => {
    setAppShown(true)
    return () => setAppShown(false)
  }, [])

  return (
    <>
      <Stack.Navigator initialRouteName={Routes.TABBED_APP} screenOptions={slideFromBottom}>
        <Stack.Screen name={Routes.TABBED_APP} component={TabbedAppNavigator} {...headers.none} />
        <Stack.Screen name={Routes.CHAPTER_SETTINGS} component={screens.ChapterSettings} />
        <Stack.Screen
          name={Routes.CHAPTER_DETAIL_NOTE_EDIT}
          component={screens.EditNote}
          {...headers.backAsClose}
        />
        <Stack.Screen
          name={Routes.CHAPTER_DETAIL}
          component={screens.ChapterDetail}
          {...headers.none}
        />
        <Stack.Screen name={Routes.ADD_TO_PLAYLIST} component={screens.Playlists} />
        <Stack.Screen
          name={Routes.PLAYLIST_EDIT_MODAL}
          component={screens.EditPlaylist}
          {...headers.backAsClose}
        />
        <Stack.Screen
          name={Routes.PLAYLIST_EDIT}
          component={screens.EditPlaylist}
          {...headers.backAsClose}
        />
        <Stack.Screen
          name={Routes.PLAYLIST_DETAILS}
          component={screens.PlaylistDetail}
          {...headers.plain}
        />
        <Stack.Screen name={Routes.ADD_TO_PLAN} component={screens.Plans} />
        <Stack.Screen name={Routes.ADD_TO_PLAN_DAY} component={screens.AddToPlanDay} />
        <Stack.Screen name={Routes.PLAN_EDIT_MODAL} component={screens.EditPlan} />
        <Stack.Screen
          name={Routes.PLAN_EDIT}
          component={screens.EditPlan}
          {...headers.backAsClose}
        />
        <Stack.Screen name={Routes.PLAN_DAY_EDIT} component={screens.EditPlanDay} />
        <Stack.Screen name={Routes.PLAN_DETAILS} component={screens.PlanDetail} />
        <Stack.Screen
          name={Routes.VIDEO_SCREEN}
          component={screens.VideoScreen}
          {...headers.none}
        />
        <Stack.Screen name={Routes.SELECT_BIBLE} component={SelectBibleStack} {...headers.none} />
        <Stack.Screen name={Routes.TRANSLATE} component={TranslateStack} {...headers.none} />
        <Stack.Screen name={Routes.CHAPTER_COPYRIGHT} component={screens.ChapterCopyright} />
        <Stack.Screen name={Routes.VERSE_SELECT} component={screens.VerseSelect} />
        <Stack.Screen name={Routes.DOWNLOADS_INDEX} component={screens.Downloads} />
        <Stack.Screen name={Routes.DOWNLOAD_BIBLE_DETAIL} component={screens.DownloadBibleDetail} />
        <Stack.Screen name={Routes.DOWNLOAD_BOOK_DETAIL} component={screens.DownloadBookDetail} />
        <Stack.Screen
          name={Routes.AUTH_MODAL}
          component={screens.Auth}
          initialParams={{ isModal: true }}
        />
        <Stack.Screen
          name={Routes.TEMPORARY_PLAYLIST}
          component={screens.PlaylistDetail}
          {...headers.plain}
        />
        <Stack.Screen
          name={Routes.TEMPORARY_PLAN}
          component={screens.PlanDetail}
          {...headers.backAsClose}
        />
        <Stack.Screen name={Routes.PLAN_PLAYLIST_READER} component={screens.PlanPlaylistReader} />
      </Stack.Navigator>
      <PlayerHost />
    </>
  )
}

import { useMemo } from 'react'
import { StyleSheet, View } from 'react-native'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { EmptyList } from '@/components/list/EmptyList'
import { List } from '@/components/list/List'
import { useDeleteWithUndo } from '@/components/list/useDeleteWithUndo'
import { getMappedDownloads, type DownloadRow } from '@/components/rows/catalogueRows'
import { Snackbar } from '@/components/overlays/Snackbar'
import { SwipeActionTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { deleteBible } from '@/features/downloads/deleteDownloads'
import { useHasMiniPlayer } from '@/features/player/miniPlayerHooks'
import { translateText } from '@/i18n/translate'
import { getUserDownloads } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'
import { getPaddingBottomWithMiniPlayer } from '@/theme/getPaddingBottomWithMiniPlayer'
import { vs } from '@/theme/scale'

export function Downloads({ navigation }: ScreenProps<'DOWNLOADS_INDEX'>) {
  const records = useAppSelector(getUserDownloads)
  const hasMiniPlayer = useHasMiniPlayer()
  const { hiddenIds, onDelete, snackbar } = useDeleteWithUndo<DownloadRow>({
    remove:
      ({ id }) =>
      async (dispatch) => {
        // Not awaited: while it runs, leaving the app would repeat it and delete what is downloaded anew.
        void dispatch(deleteBible(id))
        return { ok: true, result: undefined }
      },
  })

  useScreenTitle(translateText('myDownloads'))

  const { rows, data } = useMemo(() => {
    const shown = Object.values(records)
      .filter(({ meta }) => !hiddenIds.has(meta.id))
      .sort((a, b) => a.state.downloadedAt - b.state.downloadedAt)
    const rows = getMappedDownloads(shown)
    return { rows, data: [{ data: rows }] }
  }, [records, hiddenIds])

  return (
    <View style={styles.screen}>
      {rows.length > 0 ? (
        <List
          data={data}
          hasSections={false}
          onItemPressed={({ id: bibleId }) =>
            navigation.navigate(Routes.DOWNLOAD_BIBLE_DETAIL, { bibleId })
          }
          itemsCanSwipe
          rightSwipeActions={[{ type: SwipeActionTypes.DELETE, onPress: onDelete }]}
          contentContainerStyle={getPaddingBottomWithMiniPlayer(hasMiniPlayer, 69)}
          testID="downloads-list"
        />
      ) : (
        <EmptyList
          containerStyle={{ paddingTop: vs(72) }}
          title={translateText('noDownloads')}
          subtitle={translateText('downloadBibleChaptersPlaylistsAnd')}
          buttonProps={{
            text: translateText('goToBible'),
            onPress: () => openTab(Routes.TABS_BIBLE),
          }}
        />
      )}
      <Snackbar
        {...snackbar}
        labelText={translateText('downloadDeleted')}
        testID="downloads-snackbar"
      />
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1 } })

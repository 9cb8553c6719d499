/*
 * Shows the user's playlists, either to open and manage them or to choose one for a passage. The
 * stored playlists pass through three steps: `listed` drops what is hidden or not in the library,
 * `shown` narrows that to the user's own when adding, and `data` applies the search and makes the
 * rows. Later decisions depend on the right step: the search bar and the redirect to a first
 * playlist look at `listed`, the loader at `shown`. Deleting, unfollowing and adding are passed on
 * to hooks and actions.
 */
import { useCallback, useEffect, useMemo } from 'react'
import { View } from 'react-native'

import { CreateButton } from '@/components/controls/CreateButton'
import { useAddButton } from '@/components/header/useAddButton'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { EmptyList } from '@/components/list/EmptyList'
import { List } from '@/components/list/List'
import { useDeleteWithUndo } from '@/components/list/useDeleteWithUndo'
import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { reportFailure } from '@/components/failures/reportFailure'
import { isListed } from '@/components/rows/mapForListItems'
import { getMappedPlaylists, type PlaylistRow } from '@/components/rows/playlistRows'
import { SearchBar } from '@/components/fields/SearchBar'
import { ListItemLoader } from '@/components/loading/ListItemLoader'
import { Snackbar } from '@/components/overlays/Snackbar'
import { SwipeActionTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useFilterText } from '@/features/catalogue/lists/useFilterText'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { getUserId } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { deletePlaylist, followPlaylist } from '../../playlistActions'
import { useGetPlaylists } from '../../playlistHooks'
import { isAuthor, isInLibrary } from '../../playlistSelectors'
import { useAddToPlaylist } from './useAddToPlaylist'

/** The user's playlists; with `itemToAdd`, the choice of the playlist to which it is added. */
export function Playlists({
  navigation,
  route,
}: ScreenProps<'PLAYLIST_INDEX' | 'ADD_TO_PLAYLIST'>) {
  // The parameter decides the mode, not the name of the route, so both routes can share this
  // component.
  const itemToAdd = route.params?.itemToAdd
  const isAddMode = itemToAdd !== undefined
  const styles = useStyles()
  const listEnd = useSafeListEnd()
  const dispatch = useAppDispatch()
  const { isConnected } = useHasConnection()
  const userId = useAppSelector(getUserId)
  const isGuest = userId === undefined
  const { playlists, isCurrent, isAwaited, hasFailed, paging } = useGetPlaylists('USER')
  const { searchText, setSearchText, filterText } = useFilterText()
  const { isAdding, add } = useAddToPlaylist()

  // A deleted row is hidden by its id while it may still be among `playlists`, so everything that
  // counts rows has to go through `listed`.
  const { hiddenIds, onDelete, snackbar } = useDeleteWithUndo({
    remove: ({ id }: PlaylistRow) => deletePlaylist([id]),
    undoesLastOnly: true,
  })
  // The search is left out here on purpose of the later checks: `listed.length` has to tell
  // whether there are playlists at all, whatever the user has typed.
  const listed = useMemo(
    () =>
      playlists.filter(
        (playlist) =>
          isListed(playlist) && !hiddenIds.has(playlist.id) && isInLibrary(playlist, userId),
      ),
    [playlists, hiddenIds, userId],
  )
  // A passage can only be added to a playlist of the user's own. Someone who follows two playlists
  // and has made none gets an empty `shown` while `listed` holds 2, so they see the empty message
  // and are not redirected.
  const shown = useMemo(
    () => (isAddMode ? listed.filter((playlist) => isAuthor(playlist, userId)) : listed),
    [listed, isAddMode, userId],
  )
  // `List` takes sections, so the rows form a single one. As the search applies only at this step,
  // a search without matches leads to the empty message and never to the loader or the redirect.
  const data = useMemo(
    () => [{ data: getMappedPlaylists(shown, { filterText, sortValue: 'name' }) }],
    [shown, filterText],
  )

  useScreenTitle(translateText(isAddMode ? 'addToPlaylist' : 'myPlaylists'))
  useAddButton({
    testID: 'add-playlist',
    isShown: !isAddMode && !isGuest,
    onPress: useCallback(
      () => navigation.navigate(Routes.PLAYLIST_EDIT, { isNew: true }),
      [navigation],
    ),
  })

  // Waits for `isCurrent`, because an empty list that is out of date may still gain rows.
  // Redirecting sooner would ask for a first playlist from someone who already has some.
  const needsFirst = isAddMode && isCurrent && listed.length === 0
  useEffect(() => {
    // `replace` removes this screen from the stack, so going back from the form does not return to
    // an empty list that would redirect again. The focus check stops a list that arrives late from
    // doing this behind another screen.
    if (needsFirst && navigation.isFocused()) {
      navigation.replace(Routes.PLAYLIST_EDIT_MODAL, { isNew: true, initItem: itemToAdd })
    }
  }, [navigation, needsFirst, itemToAdd])

  const onUnfollow = useNoConnectionCallback(({ id: playlistId }: PlaylistRow) =>
    reportFailure(dispatch(followPlaylist({ playlistId, follow: false }))),
  )
  // The same swipe has two meanings: authors delete, with a chance to undo, while for someone
  // else's playlist it only ends the following.
  const getSwipeActions = (row: PlaylistRow) => [
    isAuthor(row, userId)
      ? { type: SwipeActionTypes.DELETE, onPress: onDelete }
      : { type: SwipeActionTypes.UNFOLLOW, onPress: onUnfollow },
  ]

  // When adding, the press does not navigate by itself: `add` goes back after a success, so a
  // failure leaves the choice open for another try.
  function onItemPressed({ id: playlistId, title, user }: PlaylistRow) {
    if (itemToAdd) void add(playlistId, itemToAdd)
    else navigation.navigate(Routes.PLAYLIST_DETAILS, { playlistId, title, user })
  }

  // Used above the list when adding and inside the empty list otherwise, so the two buttons do not
  // appear together. Outside add mode `itemToAdd` is undefined and the form gets no passage.
  const createButton = {
    text: translateText('createPlaylist'),
    analyticsName: 'playlistCreate',
    onPress: () =>
      navigation.navigate(Routes.PLAYLIST_EDIT_MODAL, { isNew: true, initItem: itemToAdd }),
  }

  // A failure comes first, because an empty list then says nothing about what the user has.
  function renderEmpty() {
    if (hasFailed) return <LoadFailure />
    return (
      <EmptyList
        isUnregisteredUser={isGuest}
        isFiltered={filterText !== ''}
        title={translateText('noPlaylists')}
        subtitle={translateText(isConnected ? 'createYourOwnPlaylistOr' : 'noNetworkConnection')}
        buttonProps={isConnected && !isAddMode ? createButton : undefined}
        containerStyle={styles.empty}
      />
    )
  }

  // After deleting the only row, the screen stays: its snackbar offers "Undo".
  const isMissing = isAwaited && shown.length === 0 && hiddenIds.size === 0
  // `needsFirst` keeps the loader up until the effect has replaced the screen, so the empty
  // message does not flash by. This return has to stay below the hooks, which React needs to run
  // in the same order on each render.
  if (isMissing || needsFirst) return <ListItemLoader hasSearchBar={!isAddMode} />
  return (
    <View style={styles.screen}>
      {isAddMode && !isGuest && (
        <CreateButton {...createButton} isLoading={isAdding} testID="createPlaylist" />
      )}
      {!isAddMode && (listed.length > 0 || searchText !== '') && (
        <SearchBar
          value={searchText}
          onChangeText={setSearchText}
          placeholder={translateText('searchYourPlaylists')}
          containerStyle={styles.search}
        />
      )}
      <List
        {...paging}
        data={data}
        hasSections={false}
        onItemPressed={onItemPressed}
        itemsCanSwipe={!isAddMode}
        rightSwipeActions={getSwipeActions}
        ListEmptyComponent={renderEmpty()}
        contentContainerStyle={listEnd}
        testID="playlists-list"
      />
      <Snackbar
        {...snackbar}
        labelText={translateText('playlistDeleted')}
        testID="playlists-snackbar"
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  search: { marginHorizontal: layout.SCREEN_MARGIN, marginBottom: vs(8) },
  empty: { paddingTop: vs(72) },
}))

import { useNavigation } from '@react-navigation/native'

import { HeaderMenu } from '@/components/header/HeaderMenu'
import { menuItem } from '@/components/overlays/menuItem'
import { ShareTypes } from '@/core/appTypes'
import type { Playlist } from '@/core/records/playlist'
import { Routes } from '@/core/routes'
import type { ScreenNavigation } from '@/core/screenProps'
import { useGetMyBible } from '@/features/bible/bibleHooks'
import { getBibleCanBeDownloaded } from '@/features/bible/bibleSelectors'
import { getPassagesDownload } from '@/features/downloads/getPassagesDownload'
import { downloadPlaylist } from '@/features/downloads/requests/downloadRequests'
import { playerReset } from '@/features/player/playerActions'
import { share } from '@/features/sharing/share'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'

import { getPlayingPlaylistId } from '../../playlistSelectors'

export function PlaylistMenu(props: { playlist: Playlist; isSelfAuthored: boolean }) {
  const { id: playlistId, name, user, items } = props.playlist
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  const isInPlayer = useAppSelector((state) => getPlayingPlaylistId(state) === playlistId)
  const isDownloaded = useAppSelector((state) => getPassagesDownload(state, items).downloaded)
  const { myBibleId } = useGetMyBible()
  const canDownload = useAppSelector((state) => getBibleCanBeDownloaded(state, myBibleId))

  const onEdit = useNoConnectionCallback(() => {
    // The player's queue would keep passages that the user deletes in the editor.
    if (isInPlayer) dispatch(playerReset())
    navigation.navigate(Routes.PLAYLIST_EDIT, { playlistId, isNew: false })
  })
  const onShare = useNoConnectionCallback(() =>
    share({
      id: playlistId,
      type: ShareTypes.PLAYLIST,
      title: `${name} - ${translateText('playlistBy')} ${user?.name ?? ''}`,
      metadata: {
        params: { playlistId, title: name, user: user && { id: user.id, name: user.name } },
      },
    }),
  )
  const onDownload = useNoConnectionCallback(() => dispatch(downloadPlaylist(items)))
  const onAddToPlan = useNoConnectionCallback(() => {
    const itemToAdd = items.map((passage) => ({
      filesetId: passage.filesetId,
      bookId: passage.bookId,
      chapterStart: passage.chapterStart,
      chapterEnd: passage.chapterEnd,
      verseStart: (!passage.fullChapter && passage.verseStart) || null,
      verseEnd: (!passage.fullChapter && passage.verseEnd) || null,
    }))
    navigation.navigate(Routes.ADD_TO_PLAN, { itemToAdd })
  })

  const hasItems = items.length > 0

  return (
    <HeaderMenu
      testID="playlist-menu"
      actions={[
        ...(props.isSelfAuthored ? [menuItem('edit', 'edit', onEdit)] : []),
        menuItem('share', 'share', onShare),
        {
          ...menuItem(isDownloaded ? 'downloaded' : 'download', 'file-download', onDownload),
          isDisabled: isDownloaded || !canDownload || !hasItems,
        },
        ...(props.isSelfAuthored && hasItems
          ? [menuItem('addToPlan', 'clipboard-text', onAddToPlan)]
          : []),
      ]}
    />
  )
}

import { useNavigation } from '@react-navigation/native'

import { IconButton, type IconButtonProps } from '@/components/controls/IconButton'
import { reportFailure } from '@/components/failures/reportFailure'
import { showNoContent } from '@/components/failures/showNoContent'
import { useSendOnce } from '@/components/controls/useSendOnce'
import type { ScreenNavigation } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { createDraftPlaylist, type Draft } from './playlistActions'

interface Props extends Pick<IconButtonProps, 'analyticsName' | 'style' | 'testID'> {
  /** Returns nothing after a failure that it has reported. */
  getDraft: () => Draft | Promise<Draft | undefined>
  detailRoute: 'PLAYLIST_DETAILS' | 'MY_BIBLE_SEARCH_PLAYLIST_DETAILS'
}

/** Makes a draft playlist of what a screen lists, and opens it. */
export function PlayAsPlaylistButton({ getDraft, detailRoute, ...button }: Props) {
  const dispatch = useAppDispatch()
  const navigation = useNavigation<ScreenNavigation>()
  const { isSending, sendOnce } = useSendOnce()

  async function create() {
    const draft = await getDraft()
    if (!draft) return
    if (draft.candidates.length === 0) {
      return showNoContent('thereIsNoContentAvailable')
    }
    const created = await reportFailure(dispatch(createDraftPlaylist(draft)))
    if (!created.ok || !navigation.isFocused()) return
    const playlistId = String(created.result.playlist.id)
    navigation.navigate(detailRoute, { playlistId, hideTranslateButton: true })
  }

  const onPress = useNoConnectionCallback(
    useUnregisteredUserCallback(() =>
      sendOnce(async () => {
        await create()
        return false
      }),
    ),
  )

  return (
    <IconButton
      {...button}
      name="play-arrow"
      aria-label={translateText('play')}
      isLoading={isSending}
      onPress={onPress}
    />
  )
}

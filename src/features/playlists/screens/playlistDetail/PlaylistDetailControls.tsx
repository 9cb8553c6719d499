import { View } from 'react-native'
import { shallowEqual } from 'react-redux'

import { Button } from '@/components/controls/Button'
import { IconButton } from '@/components/controls/IconButton'
import { reportFailure } from '@/components/failures/reportFailure'
import { DownloadRing } from '@/components/rows/DownloadRing'
import { ButtonTypes } from '@/core/appTypes'
import type { Playlist } from '@/core/records/playlist'
import { getPassagesDownload } from '@/features/downloads/getPassagesDownload'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useUnregisteredUserCallback } from '@/store/shared/hooks/useUnregisteredUserCallback'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { followPlaylist, savePlaylist } from '../../playlistActions'
import { confirmSavingCopy } from '../../translatedCopy'

interface Props {
  playlist: Playlist
  isSelfAuthored: boolean
  isPlaying: boolean
  onPlayPress: () => void
  onTranslatePress: (() => void) | undefined
}

export function PlaylistDetailControls(props: Props) {
  const { playlist, isSelfAuthored, isPlaying, onPlayPress, onTranslatePress } = props
  const styles = useStyles()
  const colors = useColors()
  const { downloading, downloadProgress } = useAppSelector(
    (state) => getPassagesDownload(state, playlist.items),
    shallowEqual,
  )

  return (
    <View style={styles.controls} testID="buttonContainer">
      <View style={styles.buttons}>
        {playlist.draft && <SaveButton playlist={playlist} />}
        {!playlist.draft && !isSelfAuthored && <FollowButton playlist={playlist} />}
        {onTranslatePress && (
          <Button
            testID="playlist-translate"
            type={ButtonTypes.GHOST_LIGHT}
            text={translateText('changeBibleOrLanguage')}
            analyticsName="filmLanguage"
            onPress={onTranslatePress}
            style={styles.button}
          />
        )}
      </View>
      {downloading && (
        <DownloadRing share={downloadProgress} label={translateText('downloadingPlaylist')} />
      )}
      <IconButton
        testID="playlist-play"
        name={isPlaying ? 'pause' : 'play-arrow'}
        aria-label={translateText(isPlaying ? 'pause' : 'play')}
        size={s(36)}
        color={colors.white}
        analyticsName="playlistPlay"
        analyticsAttributes={{ id: playlist.id, isTemporary: Boolean(playlist.draft) }}
        onPress={onPlayPress}
        style={styles.play}
      />
    </View>
  )
}

function FollowButton({ playlist: { id: playlistId, following, state } }: { playlist: Playlist }) {
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const onPress = useUnregisteredUserCallback(
    useNoConnectionCallback(() => {
      if (state.following) return
      void reportFailure(dispatch(followPlaylist({ playlistId, follow: !following })))
    }),
  )
  return (
    <Button
      testID="playlist-follow"
      type={ButtonTypes.RAISED_BRAND}
      text={translateText(following ? 'following' : 'follow')}
      analyticsName="playlistFollow"
      analyticsAttributes={{ id: playlistId }}
      onPress={onPress}
      style={[styles.button, following ? styles.following : styles.filled]}
      addedTextStyle={styles.label}
    />
  )
}

/** Keeps a draft, after a warning if some of its passages will be left out. */
function SaveButton({ playlist }: { playlist: Playlist }) {
  const { id, items, temporaryItems = [], state } = playlist
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const copy = { isEmpty: items.length === 0, isPartial: items.length < temporaryItems.length }
  const onPress = useUnregisteredUserCallback(
    useNoConnectionCallback(() =>
      confirmSavingCopy(copy, () => void reportFailure(dispatch(savePlaylist({ playlistId: id })))),
    ),
  )

  return (
    <Button
      testID="playlist-save"
      type={ButtonTypes.RAISED_BRAND}
      text={translateText('save')}
      analyticsName="playlistSave"
      analyticsAttributes={{ id }}
      isLoading={state.saving}
      onPress={onPress}
      style={[styles.button, styles.filled]}
      addedTextStyle={styles.label}
    />
  )
}

const useStyles = makeStyles((colors) => ({
  filled: { backgroundColor: colors.followButtonBg },
  // White, which needs an outline in the light theme.
  following: {
    backgroundColor: colors.white,
    borderColor: colors.followingButtonText,
    borderWidth: 2,
  },
  label: { color: colors.followButtonText },
  controls: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: s(12),
    paddingHorizontal: layout.SCREEN_MARGIN,
    paddingVertical: s(8),
  },
  buttons: { flex: 1, gap: s(8) },
  button: { marginVertical: 0 },
  play: { backgroundColor: colors.brandLight },
}))

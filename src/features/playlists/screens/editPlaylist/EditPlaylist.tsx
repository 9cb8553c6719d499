import { useState } from 'react'
import { ScrollView } from 'react-native'

import { getErrorHelperText } from '@/components/fields/getErrorHelperText'
import { TextField } from '@/components/fields/TextField'
import { useFormErrors } from '@/components/fields/useFormErrors'
import { useReopenAfterSignIn } from '@/components/fields/useReopenAfterSignIn'
import { useSaveButton } from '@/components/header/useSaveButton'
import { useScreenTitle } from '@/components/header/useScreenTitle'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { reportFailure } from '@/components/failures/reportFailure'
import { useSendOnce } from '@/components/controls/useSendOnce'
import { push } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { translateText } from '@/i18n/translate'
import { presence } from '@/i18n/validation'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { useAppDispatch } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { createPlaylist, updatePlaylist } from '../../playlistActions'
import { useGetPlaylist } from '../../playlistHooks'
import { PlaylistItemsEditor } from '../../PlaylistItemsEditor'
import { PlaylistLoadFailure } from '../../PlaylistLoadFailure'
import { getUserPlaylist } from '../../playlistSelectors'

const playlistConstraints = { playlistName: [presence] }

type Props = ScreenProps<'PLAYLIST_EDIT' | 'PLAYLIST_EDIT_MODAL'>

/** Creates or edits a playlist. Save is for the name; changed passages are sent at once. */
export function EditPlaylist({ navigation, route: { params } }: Props) {
  const { isNew } = params
  const playlistId = isNew ? undefined : params.playlistId
  const initItem = isNew ? params.initItem : undefined
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const { playlist, hasFailed, refusal } = useGetPlaylist(playlistId)
  const [typedName, setTypedName] = useState(params.unsavedName)
  const { isSending, sendOnce } = useSendOnce()
  const closeSaved = useReopenAfterSignIn(typedName !== undefined, () =>
    push(Routes.PLAYLIST_EDIT, { ...params, unsavedName: typedName }),
  )
  const shownName = typedName ?? playlist?.name ?? ''
  const { errors, findErrors } = useFormErrors({ playlistName: shownName }, playlistConstraints)

  function leaveFor(created: { playlistId: string; title: string }) {
    if (!initItem) return navigation.replace(Routes.PLAYLIST_DETAILS, created)
    // A user without playlists comes here directly, not from the list of playlists.
    const isAboveList = navigation.getState().routes.at(-2)?.name === Routes.ADD_TO_PLAYLIST
    navigation.pop(isAboveList ? 2 : 1)
  }

  async function send(name: string) {
    if (playlistId) {
      const { ok } = await reportFailure(dispatch(updatePlaylist({ playlistId, name })))
      if (ok) closeSaved(() => navigation.goBack())
      return ok
    }
    const items = initItem && [initItem]
    const created = await reportFailure(dispatch(createPlaylist({ name, items })))
    if (created.ok) {
      const playlistId = String(created.result.playlist.id)
      closeSaved(() => leaveFor({ playlistId, title: name }))
    }
    return created.ok
  }

  const onSavePress = useNoConnectionCallback(() => {
    if (!findErrors()) void sendOnce(() => send(shownName.trim()))
  })

  useScreenTitle(translateText(isNew ? 'createPlaylist' : 'editPlaylist'))
  useSaveButton({
    testID: 'saveButton',
    analyticsName: isNew ? 'playlistCreate' : 'playlistEdit',
    recordId: playlistId,
    isNew,
    isDisabled: !isNew && !playlist,
    isSaving: isSending,
    onPress: onSavePress,
  })

  const field = (
    <TextField
      testID="playlist-name"
      label={translateText('playlistName')}
      value={shownName}
      onChangeText={setTypedName}
      error={'playlistName' in errors}
      helperText={getErrorHelperText(errors, 'playlistName')}
      autoCapitalize="words"
      containerStyle={styles.field}
    />
  )
  if (isNew) return <ScrollView keyboardShouldPersistTaps="handled">{field}</ScrollView>
  // After a failed reload the playlist may be out of date, or gone.
  const isOutdated = Boolean(playlist?.state.error)
  if (playlist && !isOutdated) {
    return (
      <PlaylistItemsEditor
        getItems={(state) => getUserPlaylist(state, playlistId)?.items}
        isLoading={playlist.state.loading}
        save={(changes) => updatePlaylist({ playlistId: playlist.id, ...changes })}
      >
        {field}
      </PlaylistItemsEditor>
    )
  }
  return hasFailed || isOutdated ? <PlaylistLoadFailure refusal={refusal} /> : <LoadingIndicator />
}

const useStyles = makeStyles(() => ({
  field: { marginVertical: vs(16), marginHorizontal: layout.SCREEN_MARGIN },
}))

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { EmptyList } from '@/components/list/EmptyList'
import { ListItemLoader } from '@/components/loading/ListItemLoader'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useChooseTranslation } from '@/features/catalogue/useChooseTranslation'
import { translateText } from '@/i18n/translate'
import { getUserId } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'
import { vs } from '@/theme/scale'

import { PlaylistLoadFailure } from '../../PlaylistLoadFailure'
import { isAuthor } from '../../playlistSelectors'
import { PlaylistDetailContent } from './PlaylistDetailContent'
import { PlaylistDetailHeader } from './PlaylistDetailHeader'
import { PlaylistMenu } from './PlaylistMenu'
import { usePlaylistSource } from './usePlaylistSource'

type Props = ScreenProps<
  | 'PLAYLIST_DETAILS'
  | 'DISCOVER_PLAYLIST_DETAILS'
  | 'MY_BIBLE_SEARCH_PLAYLIST_DETAILS'
  | 'TEMPORARY_PLAYLIST'
>

export function PlaylistDetail({ route: { params } }: Props) {
  const { playlist, hasFailed, refusal } = usePlaylistSource(params)
  const userId = useAppSelector(getUserId)
  const title = playlist?.name ?? params.title
  const author = playlist?.user ?? params.user
  const isSelfAuthored = isAuthor({ user: author }, userId)
  const isEmpty = playlist?.items.length === 0 && !playlist.temporaryItems?.length

  useScreenTitle(isEmpty ? title : '')

  // Another translation starts from the source, which has passages that the copy may lack.
  const sourceId = playlist?.draft ? params.translation?.playlistId : undefined
  const playlistId = sourceId ?? playlist?.id ?? ''
  const onTranslatePress = useChooseTranslation(
    ({ abbr: bibleId }) => [
      Routes.TEMPORARY_PLAYLIST,
      { translation: { playlistId, bibleId }, title },
    ],
    sourceId !== undefined,
  )
  const canTranslate = !params.hideTranslateButton || !playlist?.draft

  function renderContent() {
    if (hasFailed) return <PlaylistLoadFailure refusal={refusal} />
    if (!playlist) return <ListItemLoader />
    if (isEmpty) {
      return (
        <EmptyList
          title={translateText('yourPlaylistIsEmpty')}
          subtitle={translateText('addYourFavoriteVerses')}
          buttonProps={{
            text: translateText('goToBible'),
            onPress: () => openTab(Routes.TABS_BIBLE),
          }}
          containerStyle={{ paddingTop: vs(72) }}
        />
      )
    }
    return (
      <PlaylistDetailContent
        key={playlist.id}
        {...{ playlist, isSelfAuthored }}
        onTranslatePress={canTranslate ? onTranslatePress : undefined}
      />
    )
  }

  return (
    <>
      {!isEmpty && (
        <PlaylistDetailHeader
          playlistTitle={title}
          authorName={isSelfAuthored ? translateText('you') : author?.name}
        />
      )}
      {renderContent()}
      {playlist && !playlist.draft && <PlaylistMenu {...{ playlist, isSelfAuthored }} />}
    </>
  )
}

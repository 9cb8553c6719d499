import { EmptyList } from '@/components/list/EmptyList'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { translateText } from '@/i18n/translate'
import { vs } from '@/theme/scale'

export function EmptyPlaylist() {
  return (
    <EmptyList
      title={translateText('yourPlaylistIsEmpty')}
      subtitle={translateText('addYourFavoriteVerses')}
      buttonProps={{
        text: translateText('goToBible'),
        onPress: () => openTab(Routes.TABS_BIBLE, Routes.MY_BIBLE),
      }}
      containerStyle={{ paddingTop: vs(72) }}
    />
  )
}

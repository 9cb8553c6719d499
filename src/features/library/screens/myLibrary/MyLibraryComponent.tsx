import { ScrollView, View } from 'react-native'

import { EmptyList } from '@/components/list/EmptyList'
import { SearchBar } from '@/components/fields/SearchBar'
import { TabHeader } from '@/components/header/TabHeader'
import { TouchableMask } from '@/components/controls/TouchableMask'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { MiniPlayerSpace } from '@/features/player/MiniPlayerSpace'
import { translateText } from '@/i18n/translate'
import { useNoConnectionCallback } from '@/store/shared/hooks/useNoConnectionCallback'
import { getIsGuest } from '@/store/shared/selectors'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { LibraryEntry } from './LibraryEntry'

const entries = [
  { text: 'playlists', icon: 'view-playlist', route: Routes.PLAYLIST_INDEX },
  { text: 'plans', icon: 'clipboard-text', route: Routes.PLANS_INDEX },
  { text: 'notes', icon: 'view-notes', route: Routes.NOTES_INDEX },
  { text: 'bookmarks', icon: 'bookmark', route: Routes.BOOKMARKS_INDEX },
  { text: 'highlights', icon: 'edit', route: Routes.HIGHLIGHTS_INDEX },
  { text: 'downloads', icon: 'file-download', route: Routes.DOWNLOADS_INDEX },
] as const

/** What a guest downloads in the Bible tab is kept on the device. */
const entriesForGuests = entries.filter(({ text }) => text === 'downloads')

export function MyLibraryComponent({ navigation }: ScreenProps<'MY_LIBRARY'>) {
  const styles = useStyles()
  const isGuest = useAppSelector(getIsGuest)
  const onSearch = useNoConnectionCallback(() => navigation.navigate(Routes.MY_LIBRARY_SEARCH))
  const searchHint = translateText('searchYourLibrary')

  return (
    <ScrollView>
      <TabHeader title="myLibrary" />
      {!isGuest && (
        <View style={styles.search}>
          <TouchableMask aria-label={searchHint} onPress={onSearch} testID="library-search">
            <SearchBar placeholder={searchHint} touchableMasked />
          </TouchableMask>
        </View>
      )}
      {(isGuest ? entriesForGuests : entries).map(({ text, icon, route }) => (
        <LibraryEntry
          key={text}
          text={translateText(text)}
          icon={icon}
          onPress={() => navigation.navigate(route)}
          testID={`library-${text}`}
        />
      ))}
      {isGuest && (
        <EmptyList
          isUnregisteredUser
          hasImage={false}
          containerStyle={styles.guest}
          titleStyle={styles.guestTitle}
          subtitleStyle={styles.guestSubtitle}
        />
      )}
      <MiniPlayerSpace extra={109} />
    </ScrollView>
  )
}

const useStyles = makeStyles(() => ({
  search: { marginHorizontal: layout.SCREEN_MARGIN, marginBottom: vs(16) },
  guest: { paddingTop: vs(72) },
  guestTitle: { fontSize: s(24), lineHeight: s(30) },
  guestSubtitle: { fontSize: s(16), lineHeight: s(24) },
}))

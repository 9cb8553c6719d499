/*
 * Shows the empty list for an unregistered user, with a button, and with just an image and title.
 */
import { ScrollView } from 'react-native'

import { EmptyList } from '@/components/list/EmptyList'
import { translateText } from '@/i18n/translate'
import bibleSearch from '@/resources/images/bible_search.png'
import discoverSearch from '@/resources/images/discover_search.png'

/**
 * The texts are translated while rendering, so they follow the language that is set by then.
 */
export default function EmptyLists() {
  return (
    <ScrollView>
      <EmptyList isUnregisteredUser />
      <EmptyList
        image={bibleSearch}
        title={translateText('noNotes')}
        subtitle={translateText('whenYouLeaveANote')}
        buttonProps={{ text: translateText('goToBible') }}
      />
      <EmptyList image={discoverSearch} title={translateText('noResultsFound')} />
    </ScrollView>
  )
}

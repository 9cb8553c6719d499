/*
 * Shows text fields, search bars and a section header, with a tooltip and a snackbar over them.
 * Several controls report through the snackbar: pressing the mask or submitting a search sets its
 * message. The overlays stand outside the scroll view, so they stay in place while the fields
 * scroll.
 */
import { useState } from 'react'
import { ScrollView, View } from 'react-native'

import { PasswordField } from '@/components/fields/PasswordField'
import { TextField } from '@/components/fields/TextField'
import { SearchBar } from '@/components/fields/SearchBar'
import { SectionHeader } from '@/components/list/SectionHeader'
import { Snackbar } from '@/components/overlays/Snackbar'
import { TextTooltip } from '@/components/overlays/TextTooltip'
import { TouchableMask } from '@/components/controls/TouchableMask'
import { translateText } from '@/i18n/translate'
import { useSharedStyles } from '@/theme/sharedStyles'

/**
 * The email and password fields have fixed values and no change handler; they show the error state
 * and the helper texts. The name, the note and the second search bar can be edited.
 */
export default function Fields() {
  const styles = useSharedStyles()
  const [name, setName] = useState('')
  const [note, setNote] = useState(
    'A note long enough to need more than a single line of its field.',
  )
  // Submitting goes straight to setMessage, so what the search bar hands over appears in the
  // snackbar.
  const [query, setQuery] = useState('John 3')
  // Text and visibility of the snackbar are one state: it shows while there is a message, and
  // hiding it clears the message.
  const [message, setMessage] = useState('Playlist deleted.')
  // Starts open; after it is closed, the header's "View All" opens it again.
  const [hasTooltip, setHasTooltip] = useState(true)
  const margin = { marginBottom: 24 }

  return (
    <View style={styles.flexContainer}>
      <ScrollView>
        <SectionHeader
          title="Featured Playlists and Reading Plans"
          rightTitle="View All"
          onRightTitlePress={() => setHasTooltip(true)}
        />
        <View style={styles.screenPadding}>
          <TouchableMask aria-label="Search" onPress={() => setMessage('Mask pressed')}>
            <SearchBar touchableMasked containerStyle={styles.standardSearchBar} />
          </TouchableMask>
          <SearchBar
            value={query}
            onChangeText={setQuery}
            onSubmit={setMessage}
            containerStyle={margin}
          />
          <TextField label="Name" value={name} onChangeText={setName} containerStyle={margin} />
          <TextField
            label="Email"
            value="someone.with.a.very.long.address@example"
            error
            helperText="This is not a valid address, and saying so takes more than one line."
            containerStyle={margin}
          />
          <PasswordField
            value="secret"
            helperText="At least 8 characters"
            containerStyle={margin}
          />
          <TextField label="Note" multiline value={note} onChangeText={setNote} />
        </View>
      </ScrollView>
      <TextTooltip
        visible={hasTooltip}
        position={{ top: 650, left: 300 }}
        text={translateText('approvedTranslation')}
        onClose={() => setHasTooltip(false)}
      />
      <Snackbar
        visible={message !== ''}
        setIsVisible={() => setMessage('')}
        labelText={message}
        extraData={1}
      />
    </View>
  )
}

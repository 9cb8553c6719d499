import { useRef } from 'react'
import { KeyboardAvoidingView, ScrollView, type ScrollViewInstance } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { getErrorHelperText } from '@/components/fields/getErrorHelperText'
import { TextField } from '@/components/fields/TextField'
import { Text } from '@/components/Text'
import {
  getBibleLocationDescription,
  type PassageFields,
} from '@/core/utils/getBibleLocationDescription'
import { translateText } from '@/i18n/translate'
import type { ValidationErrors } from '@/i18n/validation'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, vs } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'

interface Props {
  note: PassageFields & { verseText?: string | null }
  noteText: string
  setNoteText: (text: string) => void
  errors: ValidationErrors<'note'>
  isSaving: boolean
}

export function NoteForm({ note, noteText, setNoteText, errors, isSaving }: Props) {
  const styles = useStyles()
  const shared = useSharedStyles()
  const { top } = useSafeAreaInsets()
  const scrollView = useRef<ScrollViewInstance>(null)
  const helperText = getErrorHelperText(errors, 'note')

  return (
    <KeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={top + layout.HEADER_HEIGHT}
      style={[shared.flexContainer, shared.pageBackground]}
    >
      <ScrollView
        ref={scrollView}
        // The keyboard shrinks this view; below many verses, the field would vanish behind it.
        onLayout={() => scrollView.current?.scrollToEnd({ animated: false })}
        bounces={false}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={styles.content}
      >
        <Text role="heading" style={shared.alternateTitle}>
          {getBibleLocationDescription(note)}
        </Text>
        {!!note.verseText && (
          <Text color="bodyText" style={styles.verses}>
            {note.verseText}
          </Text>
        )}
        <TextField
          label={translateText('note')}
          value={noteText}
          onChangeText={setNoteText}
          // What was typed now would not be saved.
          readOnly={isSaving}
          error={!!helperText}
          helperText={helperText}
          multiline
          autoFocus
          containerStyle={styles.field}
          inputStyle={styles.input}
          testID="note-text"
        />
      </ScrollView>
    </KeyboardAvoidingView>
  )
}

const useStyles = makeStyles(() => ({
  content: { flexGrow: 1, paddingHorizontal: layout.SCREEN_MARGIN, paddingBottom: vs(24) },
  // Scripture keeps to the side of its own script, whatever the interface's.
  verses: { marginTop: vs(8), textAlign: 'auto' },
  field: { marginVertical: vs(24) },
  input: { minHeight: vs(140), lineHeight: ms(24) },
}))

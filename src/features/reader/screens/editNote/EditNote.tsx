import { useLayoutEffect } from 'react'

import { Button } from '@/components/Button'
import { ButtonTypes } from '@/core/appTypes'
import { translateText } from '@/i18n/translate'
import { useSharedStyles } from '@/theme/sharedStyles'

import { NoteForm } from './NoteForm'
import { type EditNoteProps, useEditNoteHooks } from './useEditNoteHooks'

export function EditNote({ navigation, route }: EditNoteProps) {
  const shared = useSharedStyles()
  const { onSavePress, ...state } = useEditNoteHooks({ navigation, route })
  const { isNew, note } = route.params
  const { isSaving } = state

  useLayoutEffect(() => {
    navigation.setOptions({
      title: translateText(isNew ? 'newNote' : 'editNote'),
      headerRight: () => (
        <Button
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('save')}
          isLoading={isSaving}
          onPress={onSavePress}
          style={shared.headerSaveButtonMargin}
          testID="note-save"
        />
      ),
    })
  }, [navigation, isNew, isSaving, onSavePress, shared])

  return <NoteForm note={note} {...state} />
}

import { useLayoutEffect, useState } from 'react'

import { BottomMenu } from '@/components/BottomMenu'
import { IconButton } from '@/components/IconButton'
import { EmptyList } from '@/components/list/EmptyList'
import { LoadingIndicator } from '@/components/LoadingIndicator'
import type { WireNote } from '@/core/records/annotation'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useNote } from '@/features/annotations/notes/useNote'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s } from '@/theme/scale'

import { NoteDetailContent } from './NoteDetailContent'

/** Lets the menu close, so that the editor's field can take the focus. */
const EDITOR_DELAY = 150

export function NoteDetail({ navigation, route }: ScreenProps<'NOTES_DETAILS'>) {
  const styles = useStyles()
  const { note, isLoading, retry } = useNote(route.params.noteId)
  const [isOptionsVisible, setIsOptionsVisible] = useState(false)

  const hasNote = note !== undefined
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        hasNote && (
          <IconButton
            name="more-horiz"
            aria-label={translateText('more')}
            onPress={() => setIsOptionsVisible(true)}
            style={styles.options}
            testID="note-options"
          />
        ),
    })
  }, [navigation, hasNote, styles])

  function edit(note: WireNote) {
    setIsOptionsVisible(false)
    setTimeout(() => navigation.navigate(Routes.NOTE_EDIT, { noteId: note.id, note }), EDITOR_DELAY)
  }

  if (isLoading) return <LoadingIndicator />
  if (!note) {
    return (
      <EmptyList
        hasImage={false}
        title={translateText('noContentAvailable')}
        buttonProps={retry && { text: translateText('tryAgain'), onPress: retry }}
      />
    )
  }
  return (
    <>
      <NoteDetailContent note={note} />
      <BottomMenu
        visible={isOptionsVisible}
        onClose={() => setIsOptionsVisible(false)}
        actions={[{ title: translateText('editNote'), icon: 'edit', onPress: () => edit(note) }]}
        testID="note-detail-bottom-menu"
      />
    </>
  )
}

const useStyles = makeStyles(() => ({ options: { marginEnd: s(16) } }))

import { HeaderMenu } from '@/components/header/HeaderMenu'
import { EmptyList } from '@/components/list/EmptyList'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useNote } from '@/features/annotations/notes/useNote'
import { translateText } from '@/i18n/translate'
import { retryFailed } from '@/store/shared/hooks/useOnRetry'

import { NoteDetailContent } from './NoteDetailContent'

export function NoteDetail({ navigation, route }: ScreenProps<'NOTES_DETAILS'>) {
  const { note, isLoading, canRetry } = useNote(route.params.noteId)

  if (isLoading) return <LoadingIndicator />
  if (!note) {
    return (
      <EmptyList
        hasImage={false}
        title={translateText('noContentAvailable')}
        buttonProps={
          canRetry ? { text: translateText('tryAgain'), onPress: retryFailed } : undefined
        }
      />
    )
  }
  const onPress = () => navigation.navigate(Routes.NOTE_EDIT, { noteId: note.id, note })
  return (
    <>
      <NoteDetailContent note={note} />
      <HeaderMenu
        actions={[{ title: translateText('editNote'), icon: 'edit', onPress }]}
        testID="note-options"
        menuTestID="note-detail-bottom-menu"
      />
    </>
  )
}

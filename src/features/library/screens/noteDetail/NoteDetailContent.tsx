import { ScrollView } from 'react-native'

import { Button } from '@/components/controls/Button'
import { Text } from '@/components/Text'
import { VerseTitle } from '@/components/VerseTitle'
import { ButtonTypes } from '@/core/appTypes'
import type { WireNote } from '@/core/records/annotation'
import { getBibleLocationDescription } from '@/core/utils/getBibleLocationDescription'
import { useHasMiniPlayer } from '@/features/player/miniPlayerHooks'
import { formatDate, parseStoredDate } from '@/i18n/dates'
import { translateText } from '@/i18n/translate'
import { getPaddingBottomWithMiniPlayer } from '@/theme/getPaddingBottomWithMiniPlayer'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { useOpenAnnotation } from '../../useOpenAnnotation'

function getSubtitle({ bibleName, updatedAt, createdAt }: WireNote) {
  const date = parseStoredDate(updatedAt || createdAt || '')
  return [bibleName, date && formatDate(date, 'MMMM dd, yyyy')].filter(Boolean).join(' • ')
}

export function NoteDetailContent({ note }: { note: WireNote }) {
  const styles = useStyles()
  const open = useOpenAnnotation()
  const bottom = getPaddingBottomWithMiniPlayer(useHasMiniPlayer(), 64)

  return (
    <ScrollView contentContainerStyle={[styles.content, bottom]} testID="note-detail">
      <VerseTitle title={getBibleLocationDescription(note)} subtitle={getSubtitle(note)} />
      {!!note.verseText && (
        <Text color="secondaryText" style={styles.text}>
          {note.verseText}
        </Text>
      )}
      <Text selectable style={styles.text}>
        {note.notes}
      </Text>
      {!!note.bibleId && !!note.bookId && (
        <Button
          type={ButtonTypes.RAISED_LIGHT}
          text={translateText('goToChapter')}
          analyticsName="goToChapter"
          onPress={() => open(note, note.verseStart)}
          testID="go-to-chapter"
        />
      )}
    </ScrollView>
  )
}

const useStyles = makeStyles(() => ({
  content: { gap: vs(24), paddingHorizontal: layout.SCREEN_MARGIN },
  // Each text keeps to the side of its own script, whatever the interface's.
  text: { textAlign: 'auto' },
}))

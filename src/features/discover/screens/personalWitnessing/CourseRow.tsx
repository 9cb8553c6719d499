/*
 * Lays out one course as a row, with a narrow column for the watched mark beside a card that holds
 * the title, the description and the player. The row keeps no state of its own. The watched flag
 * comes in with the course, and the end of the video goes out through `onEnded`, which is handed
 * on to the player unchanged.
 */
import { View } from 'react-native'

import { Text } from '@/components/Text'
import type { PersonalWitnessingItem } from '@/core/records/film'
import { translateText } from '@/i18n/translate'
import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { CoursePlayer } from './CoursePlayer'

interface Props {
  course: PersonalWitnessingItem
  onEnded: () => void
}

export function CourseRow({ course, onEnded }: Props) {
  const styles = useStyles()
  return (
    <View style={styles.row} testID={`course-${course.id}`}>
      <View style={styles.dotColumn}>
        {course.watched && (
          <View accessible role="img" aria-label={translateText('completed')} style={styles.dot} />
        )}
      </View>
      <View style={styles.card}>
        <Text role="heading" color="bodyText" style={[styles.text, styles.title]}>
          {course.title}
        </Text>
        <View style={styles.body}>
          <Text color="secondaryText" style={[styles.text, styles.description]}>
            {course.description}
          </Text>
          <CoursePlayer course={course} onEnded={onEnded} />
        </View>
      </View>
    </View>
  )
}

/**
 * The dot column keeps its width of 40 even when it is empty, so the cards of watched and
 * unwatched courses line up. A radius of 8 on a square of 16 makes the dot round.
 */
const useStyles = makeStyles((colors) => ({
  row: { flexDirection: 'row', marginTop: 12 },
  dotColumn: { width: 40, alignItems: 'center', paddingTop: 16 },
  dot: { width: 16, height: 16, borderRadius: 8, backgroundColor: colors.greenHighlight },
  card: { flex: 1, padding: 12, borderRadius: 10, backgroundColor: colors.tint },
  // The courses are English in every interface language.
  text: { fontSize: s(16), lineHeight: vs(24), writingDirection: 'ltr' },
  title: { ...fonts.bold, marginBottom: 10 },
  body: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  description: { flex: 1 },
}))

/*
 * Shows the personal witnessing page: a loader, a failure notice, or the instructions followed by
 * one row per course. `usePersonalWitnessing` owns the data, and this component turns its three
 * states into views. When a row reports the end of its video, the course's id goes back to the
 * hook, which saves the mark and loads the list again.
 */
import { ScrollView, View } from 'react-native'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { ListItemLoader } from '@/components/loading/ListItemLoader'
import { Text } from '@/components/Text'
import { translateText } from '@/i18n/translate'
import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { CourseRow } from './CourseRow'
import { usePersonalWitnessing } from './usePersonalWitnessing'

export function PersonalWitnessing() {
  const styles = useStyles()
  const { courses, setWatched } = usePersonalWitnessing()

  // Stays above the early returns, since React needs the same hooks in the same order on every
  // render.
  useScreenTitle(translateText('personalWitnessing'))

  if (courses === 'loading') return <ListItemLoader />
  // No callback is passed here, because the hook itself listens for the retry.
  if (courses === 'failed') return <LoadFailure />
  // From here on `courses` is an array; an empty one leaves the instructions and the bar without
  // rows.
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Text color="bodyText" style={styles.instructions}>
        {translateText('personalWitnessingInstructions')}
      </Text>
      <View style={styles.bar} />
      {courses.map((course) => (
        <CourseRow key={course.id} course={course} onEnded={() => setWatched(course.id)} />
      ))}
    </ScrollView>
  )
}

const useStyles = makeStyles((colors) => ({
  content: { paddingStart: 10, paddingEnd: 20, paddingVertical: 10 },
  instructions: {
    ...fonts.bold,
    fontSize: s(16),
    lineHeight: vs(24),
    paddingVertical: 10,
    paddingHorizontal: 15,
  },
  bar: {
    width: '30%',
    height: 3,
    marginTop: 5,
    marginBottom: 10,
    marginStart: 20,
    backgroundColor: colors.greenHighlight,
  },
}))

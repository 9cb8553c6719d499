/*
 * Draws one day of the strip as a tab, with two lines of text and a dot that is coloured once the
 * day is completed. The strip computes its total width and the space before its first rendered
 * cell from `getDayCellSize`, which also sets the cell's own size. The two must keep sharing that
 * function, or cells would drift away from the positions the strip expects.
 */
import { memo } from 'react'
import { View } from 'react-native'

import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { formatDate } from '@/i18n/dates'
import { toCapitals } from '@/i18n/toCapitals'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { getDayDate } from '../../planDates'

/** Five and a half fill the screen, which shows that the strip scrolls. */
export const getDayCellSize = () => ({ width: Math.round(s(68)), height: vs(84) })

interface Props {
  index: number
  /** With one the cell shows its date, otherwise its number. */
  startDate: string | null | undefined
  isSelected: boolean
  isCompleted: boolean
  /** A day without items, which can be chosen only in a plan without any. */
  isDimmed: boolean
  isPlanEmpty: boolean
  onSelect: (index: number) => void
}

/**
 * `onSelect` takes the index so that one function can serve all cells. A closure made for each
 * cell would be a new prop in each render and defeat `memo`.
 */
export const DayCell = memo(function DayCell(props: Props) {
  const { index, startDate, isSelected, isCompleted, isDimmed, isPlanEmpty, onSelect } = props
  const styles = useStyles()
  // Without a date the cell falls back to its number: index 2 shows the word for "day" above a 3.
  const date = getDayDate(startDate, index)
  const upper = date ? formatDate(date, 'MMM') : translateText('day')
  const lower = date ? formatDate(date, 'd') : String(index + 1)
  const color = isSelected ? 'text' : 'secondaryText'

  // The label spells out the completion, which is otherwise visible only as the colour of the dot.
  // Dimming gives way to selection, so in a plan without any items the chosen day appears at full
  // strength although it is empty.
  return (
    <Touchable
      testID={`plan-day-${index + 1}`}
      role="tab"
      aria-label={`${upper} ${lower}${isCompleted ? `, ${translateText('completed')}` : ''}`}
      aria-selected={isSelected}
      disabled={isDimmed && !isPlanEmpty}
      onPress={() => onSelect(index)}
      style={[styles.cell, isSelected && styles.selected, isDimmed && !isSelected && styles.dimmed]}
    >
      <Text variant="caption" color={color} numberOfLines={1} style={styles.upper}>
        {toCapitals(upper)}
      </Text>
      <Text variant="alternateTitle" color={color}>
        {lower}
      </Text>
      <View style={[styles.dot, isCompleted && styles.completedDot]} />
    </Touchable>
  )
})

/**
 * The border and the dot take up their space in every state and change only in colour, so nothing
 * shifts when a day is selected or completed.
 */
const useStyles = makeStyles((colors) => ({
  cell: {
    ...getDayCellSize(),
    alignItems: 'center',
    justifyContent: 'center',
    gap: vs(2),
    paddingTop: vs(8),
    borderBottomWidth: 2,
    borderColor: colors.transparent,
  },
  selected: { borderColor: colors.brand },
  dimmed: { opacity: 0.4 },
  upper: { textTransform: 'uppercase' },
  dot: { width: s(6), height: s(6), borderRadius: s(3) },
  completedDot: { backgroundColor: colors.brand },
}))

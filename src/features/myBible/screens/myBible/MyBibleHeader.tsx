import { View } from 'react-native'

import { Icon } from '@/components/Icon'
import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { VerifiedIcon } from '@/components/rows/VerifiedIcon'
import type { Bible } from '@/core/records/bible'
import { isBibleApproved } from '@/core/utils/bibleUtils'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'
import { textAlignAt } from '@/theme/typography'

interface Props {
  /** Missing when it could not be fetched; the box still leads to choosing another. */
  bible: Bible | undefined
  shouldForceRTL: boolean
  onSelectBible: () => void
}

/** The box that names My Bible. */
export function MyBibleHeader({ bible, shouldForceRTL, onSelectBible }: Props) {
  const styles = useStyles()
  const selectBible = translateText('selectBible')
  const name = bible?.vname || bible?.name
  const row = shouldForceRTL ? styles.reversedRow : styles.row
  const align = shouldForceRTL && styles.reversedText

  return (
    <Touchable
      aria-label={bible ? `${selectBible}: ${name}, ${bible.language}` : selectBible}
      onPress={onSelectBible}
      style={[styles.box, row]}
      testID="my-bible-select"
    >
      <View style={styles.texts}>
        <View style={row}>
          <Text variant="alternateTitle" numberOfLines={2} style={[styles.name, align]}>
            {name ?? selectBible}
          </Text>
          {isBibleApproved(bible?.abbr.slice(3)) && <VerifiedIcon />}
        </View>
        {bible && (
          <Text variant="bodyTextTwo" color="secondaryText" numberOfLines={1} style={align}>
            {bible.language}
          </Text>
        )}
      </View>
      <Icon name="arrow-drop-down" />
    </Touchable>
  )
}

const useStyles = makeStyles((colors) => ({
  box: {
    maxHeight: vs(120),
    gap: s(8),
    marginHorizontal: layout.SCREEN_MARGIN,
    padding: s(16),
    borderRadius: s(10),
    backgroundColor: colors.panel,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  reversedRow: { flexDirection: 'row-reverse', alignItems: 'center' },
  reversedText: { textAlign: textAlignAt('end') },
  texts: { flex: 1, gap: vs(4) },
  name: { flexShrink: 1 },
}))

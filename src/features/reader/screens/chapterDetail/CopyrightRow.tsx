import { memo } from 'react'
import { View } from 'react-native'

import { Text } from '@/components/Text'
import { Touchable } from '@/components/controls/Touchable'
import { navigate } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { toCapitals } from '@/i18n/toCapitals'
import { translateText } from '@/i18n/translate'
import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import type { ReaderTheme } from '../../readerThemes'
import { getVersePadding } from '../../text/useVerseAppearance'

interface Props {
  bibleId: string
  theme: ReaderTheme
}

export const CopyrightRow = memo(function CopyrightRow({ bibleId, theme }: Props) {
  const styles = useStyles()

  return (
    <View style={styles.copyright}>
      <Text variant="caption" style={[styles.copyrightText, { color: theme.quietText }]}>
        {translateText('copyrightedMaterials')}
      </Text>
      <Touchable
        aria-label={translateText('learnMore')}
        rippleColor={theme.divider}
        onPress={() => navigate(Routes.CHAPTER_COPYRIGHT, { bibleId, hasVideos: false })}
        style={styles.button}
      >
        <Text variant="caption" style={[styles.learnMore, { color: theme.text }]}>
          {toCapitals(translateText('learnMore'))}
        </Text>
      </Touchable>
    </View>
  )
})

const useStyles = makeStyles(() => ({
  copyright: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: vs(8),
  },
  copyrightText: { flexShrink: 1, paddingHorizontal: getVersePadding() },
  button: {
    maxWidth: '60%',
    paddingHorizontal: getVersePadding(),
    paddingVertical: 12,
    borderRadius: 8,
  },
  learnMore: { ...fonts.bold, textTransform: 'uppercase' },
}))

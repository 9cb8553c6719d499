import type { ReactNode } from 'react'
import { Image, View, type ImageSourcePropType } from 'react-native'

import { Text } from '@/components/Text'
import { translateText, type TextKey } from '@/i18n/translate'
import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s, vs } from '@/theme/scale'

import type { DecisionVerses } from './getDecisionVerses'

interface Props {
  title: TextKey
  picture?: ImageSourcePropType
  children: ReactNode
}

export function DecisionSection({ title, picture, children }: Props) {
  const styles = useStyles()
  return (
    <View style={styles.section}>
      <Text variant="headingSix" role="heading">
        {translateText(title)}
      </Text>
      {!!picture && <Image source={picture} style={styles.picture} aria-hidden />}
      {children}
    </View>
  )
}

export function Paragraph({ children, isBold = false }: { children?: string; isBold?: boolean }) {
  const styles = useStyles()
  return <Text style={[styles.paragraph, isBold && fonts.bold]}>{children}</Text>
}

export function Verses({ names, from }: { names: TextKey[]; from: DecisionVerses }) {
  return names.map((name) => (
    <View key={name}>
      <Paragraph>{from.get(name)?.verseText}</Paragraph>
      <Paragraph isBold>{from.get(name)?.nomenclature}</Paragraph>
    </View>
  ))
}

const useStyles = makeStyles((colors) => ({
  section: { gap: vs(16) },
  picture: {
    width: '100%',
    height: s(140),
    borderRadius: 8,
    backgroundColor: colors.teal,
  },
  paragraph: { fontSize: ms(16), lineHeight: ms(24) },
}))

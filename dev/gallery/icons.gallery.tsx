/*
 * Draws each glyph of the icon font above its name, taken from the glyph map, so new glyphs appear
 * by themselves.
 */
import { ScrollView, View } from 'react-native'

import { Icon, type IconName } from '@/components/Icon'
import { Text } from '@/components/Text'
import glyphs from '@/resources/fonts/iconGlyphs.json'

/**
 * Six cells of 16.6% take 99.6% of a row; at 16.7% the sixth would wrap.
 */
export default function Icons() {
  return (
    <ScrollView contentContainerStyle={{ flexDirection: 'row', flexWrap: 'wrap' }}>
      {(Object.keys(glyphs) as IconName[]).map((name) => (
        <View key={name} style={{ width: '16.6%', alignItems: 'center', paddingTop: 6 }}>
          <Icon name={name} size={32} />
          <Text numberOfLines={1} style={{ fontSize: 9, lineHeight: 14 }}>
            {name}
          </Text>
        </View>
      ))}
    </ScrollView>
  )
}

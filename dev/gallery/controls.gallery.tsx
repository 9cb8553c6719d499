/*
 * Lays out the header, text variants, buttons and icon buttons in their normal, disabled and
 * loading states. The header's search button and the typed buttons toggle the theme when pressed,
 * so the whole page can be compared in both themes without leaving it. The samples without a
 * handler are there for their look.
 */
import { ScrollView, View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { IconButton } from '@/components/controls/IconButton'
import { TabHeader } from '@/components/header/TabHeader'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { useSharedStyles } from '@/theme/sharedStyles'
import { useTheme } from '@/theme/ThemeProvider'

/**
 * The typed buttons come from the values of ButtonTypes, so a new type appears here without an
 * edit. Each value serves as key, type and text.
 */
export default function Controls() {
  const styles = useSharedStyles()
  const { toggleTheme } = useTheme()

  return (
    <ScrollView>
      <TabHeader title="discover" onSearchPress={toggleTheme} />
      <View style={styles.screenPadding}>
        <Text variant="headingSix">Heading six</Text>
        <Text>
          Body text with a <Text color="brand">nested part</Text>
        </Text>
        <Text variant="caption">في البدء كان الكلمة</Text>
        {Object.values(ButtonTypes).map((type) => (
          <Button
            key={type}
            type={type}
            text={type}
            onPress={toggleTheme}
            style={{ marginVertical: 4 }}
          />
        ))}
        <Button text="Erstellen Sie Ihr kostenloses Konto später" forceDark />
        <View style={{ flexDirection: 'row', gap: 8 }}>
          <Button text="Off" disabled />
          <Button text="Off" type={ButtonTypes.FLAT_LIGHT} disabled />
          <Button text="Loading" isLoading />
        </View>
        <View style={{ flexDirection: 'row' }}>
          <IconButton name="arrow-back" aria-label="Back" />
          <IconButton name="skip-next" aria-label="Next" />
          <IconButton name="share" aria-label="Share" disabled />
          <IconButton name="download" aria-label="Download" isLoading />
        </View>
      </View>
    </ScrollView>
  )
}

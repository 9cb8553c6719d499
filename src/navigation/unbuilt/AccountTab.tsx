import { Switch, View } from 'react-native'

import { TabHeader } from '@/components/TabHeader'
import { Text } from '@/components/Text'
import { translateText } from '@/i18n/translate'
import { useSharedStyles } from '@/theme/sharedStyles'
import { useTheme } from '@/theme/ThemeProvider'

/** The least of an Account tab: it switches the look. */
export function AccountTab() {
  const shared = useSharedStyles()
  const { isLightMode, toggleTheme } = useTheme()
  const label = translateText('enableLightMode')

  return (
    <>
      <TabHeader title="myAccount" />
      <View style={shared.rowTitleContainer}>
        <Text>{label}</Text>
        <Switch accessibilityLabel={label} value={isLightMode} onValueChange={toggleTheme} />
      </View>
    </>
  )
}

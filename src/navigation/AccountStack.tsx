import { Routes } from '@/core/routes'

import * as screens from './screens'
import { headers, slideFromSide, Stack } from './stack'

export function AccountStack() {
  return (
    <Stack.Navigator initialRouteName={Routes.ACCOUNT} screenOptions={slideFromSide}>
      <Stack.Screen name={Routes.ACCOUNT} component={screens.AccountContainer} {...headers.own} />
      <Stack.Screen name={Routes.EDIT_ACCOUNT} component={screens.EditAccount} {...headers.close} />
      <Stack.Screen name={Routes.RESET_PASSWORD} component={screens.ResetPassword} />
      <Stack.Screen
        name={Routes.ACCOUNT_ABOUT_BIBLE}
        component={screens.AboutTavora}
        {...headers.custom}
      />
      <Stack.Screen name={Routes.ACCOUNT_DISPLAY_LANGUAGE} component={screens.DisplayLanguage} />
      <Stack.Screen name={Routes.ACCOUNT_CHAPTER_SETTINGS} component={screens.ChapterSettings} />
    </Stack.Navigator>
  )
}

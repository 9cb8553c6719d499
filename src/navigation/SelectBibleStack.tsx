import { Routes } from '@/core/routes'

import * as screens from './screens'
import { headers, slideFromSide, Stack } from './stack'

export function SelectBibleStack() {
  return (
    <Stack.Navigator initialRouteName={Routes.SELECT_BIBLE_INDEX} screenOptions={slideFromSide}>
      <Stack.Screen
        name={Routes.SELECT_BIBLE_INDEX}
        component={screens.SelectBible}
        {...headers.close}
      />
      <Stack.Screen
        name={Routes.SELECT_BIBLE_COUNTRY}
        component={screens.CountryDetail}
        initialParams={{ isSelecting: true }}
      />
      <Stack.Screen
        name={Routes.SELECT_BIBLE_LANGUAGE}
        component={screens.LanguageDetail}
        initialParams={{ isSelecting: true }}
      />
    </Stack.Navigator>
  )
}

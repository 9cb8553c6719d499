import { Routes } from '@/core/routes'

import * as screens from './screens'
import { headers, slideFromSide, Stack } from './stack'

/** The choice of a Bible for a playlist or plan. It opens over the tabs, so from any stack. */
export function TranslateStack() {
  return (
    <Stack.Navigator screenOptions={slideFromSide}>
      <Stack.Screen
        name={Routes.DISCOVER_SEARCH}
        component={screens.GlobalSearch}
        {...headers.own}
      />
      <Stack.Screen
        name={Routes.DISCOVER_COUNTRY_DETAIL}
        component={screens.CountryDetail}
        initialParams={{ showHeading: true }}
      />
      <Stack.Screen
        name={Routes.DISCOVER_LANGUAGE_DETAIL}
        component={screens.LanguageDetail}
        initialParams={{ showHeader: true, hideShare: true }}
      />
      <Stack.Screen name={Routes.TRANSLATE_LANGUAGE_INDEX} component={screens.Languages} />
      <Stack.Screen
        name={Routes.TRANSLATE_LANGUAGE_DETAIL}
        component={screens.LanguageDetail}
        initialParams={{ showHeader: false, hideShare: true }}
      />
    </Stack.Navigator>
  )
}

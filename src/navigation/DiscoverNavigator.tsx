import { useIsFocused } from '@react-navigation/native'
import { memo, startTransition, useEffect, useState } from 'react'

import { SearchTypes } from '@/core/appTypes'
import { isScreenWaiting } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { whenIdle } from '@/core/utils/whenIdle'
import { DiscoverComponent } from '@/features/discover/screens/discover/DiscoverComponent'

import { followLanguage } from './followLanguage'
import * as screens from './screens'
import { headers, slideFromSide, Stack } from './stack'

// Not lazy: the tabs open on this screen, so a chunk of its own would only add a round trip.
const LoadedDiscover = memo(followLanguage(DiscoverComponent))

/** If the app starts on another screen, Discover renders this much later, so as not to slow that one down. */
const HEAD_START = 2000

/**
 * The Discover screen, which waits if the app starts on another one. If the user goes back sooner, it renders
 * in the same frame, because `useIsFocused` changes together with the route.
 */
function Discover(props: ScreenProps<'DISCOVER'>) {
  const { navigation } = props
  const isFocused = useIsFocused()
  const [isDue, setIsDue] = useState(false)
  if (isFocused && !isDue && !isScreenWaiting()) setIsDue(true)

  useEffect(() => {
    if (isDue) return
    const show = () => startTransition(() => setIsDue(true))
    // What was waiting may have opened nothing, or a screen of this stack: an iPhone shows what lies
    // below it as soon as a swipe back begins.
    const isTabShown = () => navigation.getParent()?.isFocused()
    void whenIdle().then(() => (isTabShown() ? show() : setTimeout(show, HEAD_START)))
  }, [navigation, isDue])

  return isDue && <LoadedDiscover {...props} />
}

export function DiscoverNavigator() {
  return (
    <Stack.Navigator initialRouteName={Routes.DISCOVER} screenOptions={slideFromSide}>
      <Stack.Screen name={Routes.DISCOVER} component={Discover} {...headers.own} />
      <Stack.Screen
        name={Routes.DISCOVER_SEARCH}
        component={screens.GlobalSearch}
        {...headers.own}
        initialParams={{ type: SearchTypes.DISCOVER }}
      />
      <Stack.Screen name={Routes.DISCOVER_ALL_COUNTRIES} component={screens.Countries} />
      <Stack.Screen name={Routes.DISCOVER_ALL_LANGUAGES} component={screens.Languages} />
      <Stack.Screen
        name={Routes.DISCOVER_ALL_FEATURED_PLAYLISTS}
        component={screens.FeaturedPlaylists}
      />
      <Stack.Screen name={Routes.DISCOVER_ALL_FEATURED_PLANS} component={screens.FeaturedPlans} />
      <Stack.Screen
        name={Routes.DISCOVER_COUNTRY_DETAIL}
        component={screens.CountryDetail}
        initialParams={{ showHeading: true }}
      />
      <Stack.Screen
        name={Routes.DISCOVER_LANGUAGE_DETAIL}
        component={screens.LanguageDetail}
        initialParams={{ showHeader: true }}
      />
      <Stack.Screen name={Routes.DISCOVER_PLAN_DETAILS} component={screens.PlanDetail} />
      <Stack.Screen
        name={Routes.DISCOVER_PLAYLIST_DETAILS}
        component={screens.PlaylistDetail}
        {...headers.plain}
      />
      <Stack.Screen name={Routes.DISCOVER_DONATE_DETAIL} component={screens.DonateDetail} />
      <Stack.Screen name={Routes.DISCOVER_FILM_DESCRIPTION} component={screens.FilmDescription} />
      <Stack.Screen
        name={Routes.DISCOVER_FILM_DETAIL}
        component={screens.FilmDetail}
        {...headers.plain}
      />
      <Stack.Screen name={Routes.DISCOVER_DECISION} component={screens.Decision} />
      <Stack.Screen
        name={Routes.DISCOVER_FEATURED_COLLECTIONS}
        component={screens.FeaturedCollections}
        {...headers.custom}
      />
    </Stack.Navigator>
  )
}

import { useLayoutEffect, useState } from 'react'
import { Animated, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native'

import { useSetHeader } from '@/components/header/headerOptions'
import { getNavButton } from '@/components/header/NavButton'
import { NavButtonTypes, ShareTypes } from '@/core/appTypes'
import type { RouteParams } from '@/core/routes'
import { uniqueId } from '@/core/utils/uniqueId'
import { share } from '@/features/sharing/share'
import { useColors } from '@/theme/ThemeProvider'

const OPAQUE_OFFSET = 150

/** Sets up a header that shares the page and fades in over it. Returns the page's `onScroll`. */
export function useFilmDetailHeader(title: string, params: RouteParams['DISCOVER_FILM_DETAIL']) {
  const { filmType, bibleId, iso, hideChangeLanguageButton } = params
  const setHeader = useSetHeader()
  const { page } = useColors()
  const [scrollY] = useState(() => new Animated.Value(0))

  useLayoutEffect(() => {
    const onPress = () =>
      share({
        type: ShareTypes.VIDEO_DETAIL,
        id: uniqueId(),
        title,
        metadata: { params: { filmType, bibleId, iso, hideChangeLanguageButton } },
      })
    const backgroundColor = scrollY.interpolate({
      inputRange: [0, OPAQUE_OFFSET],
      outputRange: [`${page}00`, page],
      extrapolate: 'clamp',
    })
    setHeader({
      headerTransparent: true,
      headerStyle: { backgroundColor },
      headerRight: getNavButton(NavButtonTypes.SHARE, { onPress }),
    })
  }, [setHeader, scrollY, page, title, filmType, bibleId, iso, hideChangeLanguageButton])

  return ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    scrollY.setValue(nativeEvent.contentOffset.y)
}

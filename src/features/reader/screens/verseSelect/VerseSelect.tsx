import { useCallback, useLayoutEffect } from 'react'
import { View } from 'react-native'

import { useSetHeader } from '@/components/header/headerOptions'
import { Icon } from '@/components/Icon'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import type { ScreenProps } from '@/core/screenProps'
import { useGetBook } from '@/features/bible/bibleHooks'
import { getReaderLocation } from '@/features/bible/bibleSelectors'
import { getVerseCount } from '@/features/bible/records/bookRecords'
import { useNavigateToVerse } from '@/features/player/navigation/useNavigateToVerse'
import { translateText } from '@/i18n/translate'
import { getBibleRTL } from '@/i18n/translationInfo'
import { isRTL } from '@/platform/direction/direction'
import { useAppSelector } from '@/store/shared/storeHooks'
import { s } from '@/theme/scale'
import { useSharedStyles } from '@/theme/sharedStyles'
import { useColors } from '@/theme/ThemeProvider'

import { ChapterItem, type ChapterItemPress } from '../../grid/ChapterItem'
import { NumberGrid } from '../../grid/NumberGrid'

const generateVersesArray = (count: number) =>
  Array.from({ length: count }, (_, index) => index + 1)

export function VerseSelect({ route }: ScreenProps<'VERSE_SELECT'>) {
  const shared = useSharedStyles()
  const colors = useColors()
  const { bibleId } = route.params
  // The reader opens over this screen and may turn the page; coming back shows where it was left.
  const bookId = useAppSelector((state) => getReaderLocation(state).bookId)
  const chapter = useAppSelector((state) => getReaderLocation(state).chapter)
  const { bible, book, bookLoading, hasFailed } = useGetBook(bibleId, bookId)
  const isBibleRTL = getBibleRTL(bible)
  const navigateToVerse = useNavigateToVerse()
  const setHeader = useSetHeader()

  const title = book ? `${book.name} ${chapter}` : ''
  const shouldForceRTL = isBibleRTL !== isRTL()
  useLayoutEffect(() => {
    const headerTitleStyle = shouldForceRTL && { letterSpacing: 0, fontSize: 16 }
    setHeader({ title, headerTitleStyle })
  }, [setHeader, title, shouldForceRTL])

  const onViewVersePress = useCallback<ChapterItemPress>(
    ({ chapter: verse }) => navigateToVerse({ bibleId, bookId, chapter, verse }),
    [navigateToVerse, bibleId, bookId, chapter],
  )

  const verses = generateVersesArray(getVerseCount(book, chapter))
  if (verses.length === 0) {
    if (bookLoading) return <LoadingIndicator />
    if (hasFailed) return <LoadFailure />
    return (
      <View style={[shared.flexContainer, shared.centeredView]}>
        <Icon name="book-open-page-variant" size={s(90)} color={colors.secondaryText} />
      </View>
    )
  }

  return (
    <NumberGrid
      numbers={verses}
      isBibleRTL={isBibleRTL}
      heading={translateText('selectStartingVerse')}
      renderCell={(verse) => <ChapterItem key={verse} chapter={verse} onPress={onViewVersePress} />}
      testID="verse-list"
    />
  )
}

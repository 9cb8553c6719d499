import { useEffect } from 'react'
import { ScrollView, View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { Routes } from '@/core/routes'
import type { ScreenProps } from '@/core/screenProps'
import { useGetBible } from '@/features/bible/bibleHooks'
import { downloadUserBible } from '@/features/downloads/loadCatalogue'
import { useDownloadAll } from '@/features/downloads/useDownloadAll'
import { useHasMiniPlayer } from '@/features/player/miniPlayerHooks'
import { translateText } from '@/i18n/translate'
import { useKeepAwake } from '@/platform/keepAwake/useKeepAwake'
import { getBibleDownload } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { getPaddingBottomWithMiniPlayer } from '@/theme/getPaddingBottomWithMiniPlayer'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { TestamentList } from './TestamentList'

export function DownloadBibleDetail({ navigation, route }: ScreenProps<'DOWNLOAD_BIBLE_DETAIL'>) {
  const { bibleId } = route.params
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const hasMiniPlayer = useHasMiniPlayer()
  const catalogue = useGetBible(bibleId)
  const meta = useAppSelector((state) => getBibleDownload(state, bibleId)?.meta)
  const downloadAll = useDownloadAll(bibleId, () => {
    const isListOpen = navigation.getState().routes.some(({ name }) => name === 'DOWNLOADS_INDEX')
    if (isListOpen) navigation.popTo(Routes.DOWNLOADS_INDEX)
    else navigation.navigate(Routes.DOWNLOADS_INDEX)
  })
  useKeepAwake(true)

  useEffect(() => {
    dispatch(downloadUserBible(bibleId))
  }, [dispatch, bibleId, catalogue.bible, catalogue.books])

  const bible = meta ?? catalogue.bible
  const books = catalogue.books.length > 0 ? catalogue.books : (meta?.books ?? [])
  if (!bible || books.length === 0) {
    return catalogue.booksLoading ? <LoadingIndicator /> : <LoadFailure />
  }

  return (
    <ScrollView
      contentContainerStyle={getPaddingBottomWithMiniPlayer(hasMiniPlayer, 69)}
      testID="download-bible-detail"
    >
      <View style={styles.header}>
        <Text variant="headingSix" role="heading" style={styles.centred}>
          {bible.name || bible.vname}
        </Text>
        <Text color="secondaryText" style={styles.centred}>
          {`${translateText('language')}: ${bible.language}`}
        </Text>
        <Button {...downloadAll} type={ButtonTypes.RAISED_BRAND} style={styles.button} />
      </View>
      <TestamentList
        bibleId={bibleId}
        books={books}
        onBookPress={({ bookId, name: title }) =>
          navigation.navigate(Routes.DOWNLOAD_BOOK_DETAIL, { bibleId, bookId, title })
        }
      />
    </ScrollView>
  )
}

const useStyles = makeStyles(() => ({
  header: { gap: vs(8), paddingHorizontal: layout.SCREEN_MARGIN, paddingVertical: vs(8) },
  centred: { textAlign: 'center' },
  button: { marginTop: vs(8) },
}))

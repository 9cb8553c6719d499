import { useLayoutEffect, useMemo } from 'react'

import { getMappedBookmarks } from '@/components/rows/annotationRows'
import type { ScreenProps } from '@/core/screenProps'
import { useAnnotationPages } from '@/features/annotations/useAnnotationPages'
import { translateText } from '@/i18n/translate'

import { AnnotationList } from '../../AnnotationList'
import { useOpenAnnotation } from '../../useOpenAnnotation'

export function Bookmarks({ navigation }: ScreenProps<'BOOKMARKS_INDEX'>) {
  const pages = useAnnotationPages('bookmarks')
  const rows = useMemo(() => getMappedBookmarks(pages.records), [pages.records])
  const open = useOpenAnnotation()

  const title = translateText('myBookmarks')
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title])

  return (
    <AnnotationList
      kind="bookmarks"
      pages={pages}
      rows={rows}
      onItemPressed={(row) => open(row, row.verse)}
    />
  )
}

import { useMemo } from 'react'

import { useScreenTitle } from '@/components/header/useScreenTitle'
import { getMappedBookmarks } from '@/components/rows/annotationRows'
import { useAnnotationPages } from '@/features/annotations/useAnnotationPages'
import { translateText } from '@/i18n/translate'

import { AnnotationList } from '../../AnnotationList'
import { useOpenAnnotation } from '../../useOpenAnnotation'

export function Bookmarks() {
  const pages = useAnnotationPages('bookmarks')
  const rows = useMemo(() => getMappedBookmarks(pages.records), [pages.records])
  const open = useOpenAnnotation()

  useScreenTitle(translateText('myBookmarks'))

  return (
    <AnnotationList
      kind="bookmarks"
      pages={pages}
      rows={rows}
      onItemPressed={(row) => open(row, row.verse)}
    />
  )
}

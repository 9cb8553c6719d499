import { TestamentTypes } from '@/core/appTypes'
import { testaments } from '@/core/constants'
import type { Book } from '@/core/records/bible'
import { translateText } from '@/i18n/translate'

/**
 * A tab for each testament that has books; reversed for a Bible whose direction is opposite to the
 * interface's.
 */
export function getTestamentTabs(books: Book[], shouldForceRTL: boolean) {
  const tabs = Object.values(TestamentTypes)
    .map((key) => ({
      key,
      label: translateText(testaments[key]),
      books: books.filter(({ testament }) => testament === key),
    }))
    .filter((tab) => tab.books.length > 0)
  return shouldForceRTL ? tabs.reverse() : tabs
}

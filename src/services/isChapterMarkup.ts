const VERSE_CLASS = /class\s*=\s*["'](?:[^"']*\s)?v [^_"']*_\d/
const TAG = /<(\/?)([a-z][^\s/<>]*)/gi
const VOID_ELEMENT = /^(br|hr|img|input|link|meta|wbr)$/

/** Far beyond any chapter, and far below what overflows the reader's recursive parser. */
const MAX_DEPTH = 500

function isTooDeep(html: string) {
  const open: string[] = []
  for (const [, isEnd, tag = ''] of html.matchAll(TAG)) {
    const name = tag.toLowerCase()
    if (isEnd) {
      if (open.includes(name)) open.length = open.lastIndexOf(name)
    } else if (!VOID_ELEMENT.test(name) && open.push(name) > MAX_DEPTH) return true
  }
  return false
}

/** Tells a chapter's page from a gateway's, which also comes with status 200. */
export const isChapterMarkup = (html: string) => VERSE_CLASS.test(html) && !isTooDeep(html)

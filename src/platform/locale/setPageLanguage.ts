/**
 * Tells a browser the interface language, by which it chooses the screen reader's voice, the forms
 * of Chinese characters and the rules for capitals. Phones have no such setting.
 */
export function setPageLanguage(tag: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = tag
}

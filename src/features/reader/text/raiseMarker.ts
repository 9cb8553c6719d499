const PLAIN = 'abcdefghijklmnoprstuvwxyz0123456789+'
const RAISED = 'ᵃᵇᶜᵈᵉᶠᵍʰⁱʲᵏˡᵐⁿᵒᵖʳˢᵗᵘᵛʷˣʸᶻ⁰¹²³⁴⁵⁶⁷⁸⁹⁺'

/**
 * A footnote's marker in superscript characters, since phones cannot raise a span. A marker that
 * has none ("q", other scripts) becomes an asterisk.
 */
export function raiseMarker(marker: string) {
  const raised = [...marker.trim().toLowerCase()].map((sign) => RAISED[PLAIN.indexOf(sign)])
  return `⁽${raised.every(Boolean) ? raised.join('') : '*'}⁾`
}

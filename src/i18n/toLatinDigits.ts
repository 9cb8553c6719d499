/** Arabic, Persian, Devanagari, Bengali, Telugu, Malayalam, Thai and full-width digits. */
const DIGIT = /[٠-٩۰-۹०-९০-৯౦-౯൦-൯๐-๙０-９]/g
const ZEROS = '٠۰०০౦൦๐０'

/** A number pad types the digits of the phone's language, which `Number` does not read. */
export const toLatinDigits = (text: string) =>
  text.replace(DIGIT, (digit) => {
    const zero = [...ZEROS].findLast((first) => first <= digit) ?? digit
    return String(digit.charCodeAt(0) - zero.charCodeAt(0))
  })

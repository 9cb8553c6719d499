import * as flags from 'country-flag-icons/string/1x1'
import { SvgXml } from 'react-native-svg'

const countryFlags: Partial<Record<string, string>> = { ...flags, RE: flags.FR }

/** Holds every flag of the world, so only `CountryFlag` imports it, and on demand. */
export function FlagImage({ countryCode }: { countryCode: string }) {
  const svg = countryFlags[countryCode]
  return svg ? <SvgXml xml={svg} width="100%" height="100%" /> : null
}

import { lazy, memo, Suspense } from 'react'

const FlagImage = lazy(() =>
  import('./FlagImage').then(
    ({ FlagImage }) => ({ default: FlagImage }),
    // A list of countries is still of use when its flags cannot be fetched.
    () => ({ default: () => null }),
  ),
)

/** Fills its parent with a country's flag; renders nothing for an unknown code. */
export const CountryFlag = memo(function CountryFlag({ countryCode }: { countryCode: string }) {
  return (
    <Suspense>
      <FlagImage countryCode={countryCode} />
    </Suspense>
  )
})

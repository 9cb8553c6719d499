import { useMemo, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { AppModal } from '@/components/overlays/AppModal'
import { PickerField } from '@/components/fields/PickerField'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { useGetCountries } from '@/features/catalogue/geography/geographyHooks'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

import { CountryList } from './CountryList'

interface Props {
  /** ISO 3166-1 alpha-2, or empty. */
  code: string
  onChange: (code: string) => void
}

export function CountryField({ code, onChange }: Props) {
  const styles = useStyles()
  const insets = useSafeAreaInsets()
  const [isOpen, setIsOpen] = useState(false)
  const { countries, countriesLoading } = useGetCountries(true)
  const options = useMemo(
    () => countries.flatMap(({ name, codes }) => (codes.isoA2 ? { code: codes.isoA2, name } : [])),
    [countries],
  )

  function choose(chosen: string) {
    onChange(chosen)
    setIsOpen(false)
  }

  function renderOptions() {
    if (options.length > 0) return <CountryList options={options} chosen={code} onChoose={choose} />
    return countriesLoading ? <LoadingIndicator /> : <LoadFailure />
  }

  return (
    <View>
      <PickerField
        testID="country"
        label={translateText('country')}
        value={options.find((option) => option.code === code)?.name ?? code}
        isOpen={isOpen}
        onOpen={() => setIsOpen(true)}
      />
      <AppModal
        visible={isOpen}
        aria-label={translateText('country')}
        onDismiss={() => setIsOpen(false)}
      >
        <View
          testID="country-picker"
          style={[
            styles.panel,
            { marginTop: insets.top + vs(72), marginBottom: insets.bottom + vs(12) },
          ]}
        >
          {renderOptions()}
        </View>
      </AppModal>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  panel: {
    flex: 1,
    marginHorizontal: s(12),
    borderRadius: s(20),
    overflow: 'hidden',
    backgroundColor: colors.page,
  },
}))

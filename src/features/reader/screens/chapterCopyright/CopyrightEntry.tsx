import { View } from 'react-native'

import { openUrl } from '@/components/openUrl'
import { Text } from '@/components/Text'
import { TouchableMask } from '@/components/controls/TouchableMask'
import type { Copyright, Organization } from '@/core/records/copyright'
import { capitalize } from '@/core/utils/text'
import { translateText } from '@/i18n/translate'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { Logo } from './Logo'

export function CopyrightEntry({ entry, showsLogos }: { entry: Copyright; showsLogos: boolean }) {
  const styles = useStyles()
  const [medium = ''] = entry.type.split('_')

  return (
    <View style={styles.entry} testID="copyright-entry">
      <Text role="heading">
        {translateText('theBibleTypeIsBrought', { type: capitalize(medium) })}
      </Text>
      {entry.organizations.map((organization) => (
        <Provider key={organization.id} organization={organization} showsLogo={showsLogos} />
      ))}
      <View>
        {/* Each line takes the direction of its own script. */}
        {entry.copyright.split(/\r?\n/).map((line, index) => (
          <Text key={index}>{line}</Text>
        ))}
      </View>
    </View>
  )
}

function Provider({ organization, showsLogo }: { organization: Organization; showsLogo: boolean }) {
  const { logos, translations, urlWebsite } = organization
  const name = translations[0]?.name ?? ''
  const logo = showsLogo && logos[0]?.url
  const content = logo ? <Logo url={logo} name={name} /> : <Text>{name}</Text>

  if (!urlWebsite) return content
  return (
    <TouchableMask aria-label={name || urlWebsite} onPress={() => openUrl(urlWebsite)}>
      {content}
    </TouchableMask>
  )
}

const useStyles = makeStyles(() => ({
  entry: { gap: vs(16), paddingTop: vs(8), paddingBottom: vs(32) },
}))

import { View } from 'react-native'

import { NameHeading } from '@/components/NameHeading'
import { Text } from '@/components/Text'
import { changeJXRToESVParagraph } from '@/core/utils/versionCodes'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

interface Props {
  playlistTitle: string | undefined
  authorName: string | undefined
}

export function PlaylistDetailHeader({ playlistTitle, authorName }: Props) {
  const styles = useStyles()
  return (
    <View style={styles.header} testID="header">
      {!!playlistTitle && <NameHeading name={changeJXRToESVParagraph(playlistTitle)} />}
      {!!authorName && (
        <Text variant="bodyTextTwo" color="secondaryText">
          {`${translateText('playlistBy')} `}
          <Text variant="subtitleTwo">{authorName}</Text>
        </Text>
      )}
    </View>
  )
}

const useStyles = makeStyles(() => ({
  header: { gap: vs(4), paddingHorizontal: layout.SCREEN_MARGIN, paddingBottom: vs(8) },
}))

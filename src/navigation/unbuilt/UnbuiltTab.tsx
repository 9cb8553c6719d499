import { Image, type ImageSourcePropType, View } from 'react-native'

import { Button } from '@/components/Button'
import { TabHeader } from '@/components/TabHeader'
import { ButtonTypes } from '@/core/appTypes'
import { openTab } from '@/core/navigationRef'
import { Routes } from '@/core/routes'
import { type TextKey, translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { s, vs } from '@/theme/scale'

interface Props {
  title: TextKey
  image: ImageSourcePropType
  onSearchPress: () => void
}

/** A tab whose first screen is not built yet: its search, and the way to what there is to read. */
export function UnbuiltTab({ image, ...header }: Props) {
  const styles = useStyles()
  return (
    <>
      <TabHeader {...header} />
      <View style={styles.body}>
        <Image source={image} style={styles.image} aria-hidden />
        <Button
          type={ButtonTypes.RAISED_BRAND}
          text={translateText('goToBible')}
          onPress={() => openTab(Routes.TABS_BIBLE)}
        />
      </View>
    </>
  )
}

const useStyles = makeStyles(() => ({
  body: {
    flex: 1,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    gap: vs(28),
    width: s(260),
    paddingBottom: layout.MINI_PLAYER_HEIGHT,
  },
  image: { width: s(160), height: s(160), borderRadius: s(80) },
}))

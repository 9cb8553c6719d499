import { LinearGradient } from 'expo-linear-gradient'
import { View } from 'react-native'

import { ListItemTypes } from '@/core/appTypes'
import { changeJXRToESV } from '@/core/utils/versionCodes'
import defaultStill from '@/resources/images/gospel-films.png'
import { fonts } from '@/theme/fonts'
import { makeStyles } from '@/theme/makeStyles'
import { darkTheme } from '@/theme/palettes'
import { s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'

import { CoverImage } from './CoverImage'
import { Icon } from '../Icon'
import { Text } from '../Text'
import { CountryFlag } from './CountryFlag'
import { listItemIcons } from './listItemIcons'
import type { ListRow } from './ListRow'
import { ProgressRing } from './ProgressRing'

interface Props {
  row: Pick<ListRow, 'type' | 'abbr' | 'countryCode' | 'thumbnail' | 'percentageCompleted'>
  iconColor?: string
}

/** The square at the start of a row: a version code, a flag, a ring, a film still or an icon. */
export function ListItemMedia(props: Props) {
  const styles = useStyles()
  const { type } = props.row
  if (type !== ListItemTypes.PLAN_IN_PROGRESS && !listItemIcons[type]) return null
  return (
    <View style={styles.square} aria-hidden>
      <Thumbnail {...props} />
    </View>
  )
}

function Thumbnail({ row, iconColor }: Props) {
  const { type, abbr, countryCode, thumbnail, percentageCompleted } = row
  const styles = useStyles()
  const colors = useColors()
  const entry = listItemIcons[type]
  const versionCode = type === ListItemTypes.BIBLE && abbr?.slice(3)

  if (!entry) return <ProgressRing percentage={percentageCompleted ?? 0} />
  if (versionCode) {
    return (
      <Text style={styles.versionCode} numberOfLines={1} testID="bible-abbr">
        {changeJXRToESV(versionCode)}
      </Text>
    )
  }
  if (type === ListItemTypes.VIDEO_THUMBNAIL) {
    // A still is as dark in one theme as in the other.
    const { shade, transparent, white } = darkTheme
    return (
      <>
        <CoverImage url={thumbnail} fallback={defaultStill} />
        <LinearGradient colors={[shade, transparent]} style={styles.cover} />
        <Icon name={entry.icon} color={white} />
      </>
    )
  }
  if (countryCode) return <CountryFlag countryCode={countryCode} />
  return <Icon name={entry.icon} color={iconColor || colors[entry.color ?? 'secondaryText']} />
}

const useStyles = makeStyles((colors) => ({
  square: {
    width: s(52),
    height: s(52),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: colors.panel,
  },
  versionCode: { ...fonts.bold, fontSize: s(14), color: colors.secondaryText },
  cover: { position: 'absolute', width: '100%', height: '100%' },
}))

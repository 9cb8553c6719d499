import { View } from 'react-native'

import { ButtonTypes } from '@/core/appTypes'
import { type TextKey, translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { Button } from '../controls/Button'
import { Text } from '../Text'

interface Props {
  title: TextKey
  supportText: TextKey
  buttonText: TextKey
  buttonAction: () => unknown
}

/** Replaces the whole UI after a render error. */
export function GlobalError({ title, supportText, buttonText, buttonAction }: Props) {
  const styles = useStyles()

  return (
    <View testID="global-error" role="alert" style={styles.screen}>
      <Text variant="headingSix" role="heading" style={styles.text}>
        {`${translateText(title)}.`}
      </Text>
      <Text color="bodyText" style={styles.text}>
        {translateText(supportText)}
      </Text>
      <Button
        type={ButtonTypes.RAISED_BRAND}
        text={translateText(buttonText)}
        onPress={buttonAction}
      />
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  screen: {
    flex: 1,
    justifyContent: 'center',
    gap: vs(16),
    padding: layout.SCREEN_MARGIN,
    backgroundColor: colors.page,
  },
  text: { textAlign: 'center' },
}))

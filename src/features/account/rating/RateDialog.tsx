import { useEffect, useState } from 'react'
import { TextInput, View } from 'react-native'

import { Button } from '@/components/controls/Button'
import { IconButton } from '@/components/controls/IconButton'
import { AlertText } from '@/components/AlertText'
import { Text } from '@/components/Text'
import { ButtonTypes } from '@/core/appTypes'
import { hide } from '@/core/dialog'
import { translateText } from '@/i18n/translate'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { ms, s } from '@/theme/scale'
import { useColors } from '@/theme/ThemeProvider'
import { inputStyle } from '@/theme/typography'

const choices = {
  like: { icon: 'thumb-up', color: 'success', title: 'rateUs', text: 'yourFeedbackHelps' },
  dislike: {
    icon: 'thumb-down',
    color: 'brand',
    title: 'sorryToHearThat',
    text: 'pleaseHelpUsUnderstand',
  },
} as const

interface Props {
  /** Resolves to whether the text has arrived. */
  onSubmitReview: (text: string) => Promise<boolean>
  onReviewPress: () => void
  onDismissPress: () => void
}

export function RateDialog({ onSubmitReview, onReviewPress, onDismissPress }: Props) {
  const styles = useStyles()
  const colors = useColors()
  const [choice, setChoice] = useState<keyof typeof choices>()
  const [feedback, setFeedback] = useState('')
  const [status, setStatus] = useState<'sending' | 'sent' | 'failed'>()

  // As an effect, so that a late response cannot close a dialog that has replaced this one.
  useEffect(() => {
    if (status === 'sent') hide()
  }, [status])

  async function submit() {
    setStatus('sending')
    setStatus((await onSubmitReview(feedback)) ? 'sent' : 'failed')
  }

  return (
    <View testID="rate-dialog">
      <View style={styles.content}>
        <Text variant="headingSix" role="heading" style={styles.centred}>
          {translateText('loveTheApp')}
        </Text>
        <View role="radiogroup" style={styles.thumbs}>
          {(['like', 'dislike'] as const).map((name) => (
            <IconButton
              key={name}
              role="radio"
              testID={`rate-${name}`}
              name={choices[name].icon}
              aria-label={translateText(name === 'like' ? 'rateUs' : 'writeYourFeedback')}
              aria-checked={name === choice}
              size={s(24)}
              color={colors[name === choice ? choices[name].color : 'disabledIcon']}
              onPress={() => setChoice(name)}
            />
          ))}
        </View>
        {choice && (
          <>
            <Text variant="subtitleTwo" style={styles.centred}>
              {translateText(choices[choice].title)}
            </Text>
            <Text variant="bodyTextTwo" color="bodyText" style={styles.centred}>
              {translateText(choices[choice].text)}
            </Text>
          </>
        )}
        {choice === 'dislike' && (
          <TextInput
            multiline
            testID="rate-feedback"
            aria-label={translateText('writeYourFeedback')}
            placeholder={translateText('writeYourFeedback')}
            placeholderTextColor={colors.secondaryText}
            allowFontScaling={false}
            value={feedback}
            onChangeText={setFeedback}
            style={styles.input}
          />
        )}
        {choice === 'dislike' && status === 'failed' && (
          <AlertText variant="caption">{translateText('anUnknownErrorOccurredPlease')}</AlertText>
        )}
      </View>
      <View style={styles.buttons}>
        <Button
          testID="rate-dismiss"
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('dismiss')}
          onPress={onDismissPress}
          style={styles.button}
        />
        {choice && (
          <Button
            testID="rate-confirm"
            type={ButtonTypes.FLAT_LIGHT}
            text={translateText(choice === 'like' ? 'rateLumoraBibleApp' : 'send')}
            isLoading={status === 'sending' || status === 'sent'}
            onPress={choice === 'like' ? onReviewPress : submit}
            style={styles.button}
          />
        )}
      </View>
    </View>
  )
}

const useStyles = makeStyles((colors) => ({
  content: { gap: ms(12), paddingHorizontal: layout.SCREEN_MARGIN },
  centred: { textAlign: 'center' },
  thumbs: { flexDirection: 'row', justifyContent: 'center', gap: s(32) },
  input: {
    ...inputStyle(),
    height: ms(92),
    padding: ms(12),
    borderRadius: 5,
    textAlignVertical: 'top',
    color: colors.text,
    backgroundColor: colors.panel,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', padding: ms(8) },
  button: { maxWidth: '100%', marginVertical: 0 },
}))

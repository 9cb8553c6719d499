import { useState } from 'react'
import { View } from 'react-native'

import { AlertBox } from '@/components/AlertBox'
import { Button } from '@/components/controls/Button'
import { Dialog } from '@/components/overlays/Dialog'
import { TextField } from '@/components/fields/TextField'
import { ButtonTypes } from '@/core/appTypes'
import { DATE_FORMAT } from '@/core/constants'
import { formatDate } from '@/i18n/dates'
import { translateText } from '@/i18n/translate'
import { getCanReachAppService } from '@/store/shared/selectors'
import { useAppDispatch, useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { makeDecision, type DecisionOutcome } from '../../makeDecision'
import { Paragraph } from './DecisionSection'

const today = () => formatDate(Date.now(), DATE_FORMAT)

interface Props {
  visible: boolean
  onDecisionMade: () => void
  onCancel: () => void
}

/** Stays open until the decision is saved. The typed name is kept while it is hidden. */
export function DecisionModal({ visible, onDecisionMade, onCancel }: Props) {
  const styles = useStyles()
  const dispatch = useAppDispatch()
  const isConnected = useAppSelector(getCanReachAppService)
  const [name, setName] = useState('')
  const [status, setStatus] = useState<DecisionOutcome | 'saving'>()

  async function accept() {
    // The dialog can still be pressed while it fades out.
    if (!visible) return
    setStatus('saving')
    const outcome = await dispatch(makeDecision({ name, date: today() }))
    setStatus(outcome)
    if (outcome === 'saved') onDecisionMade()
  }

  function cancel() {
    // Closing now would hide a failure.
    if (status === 'saving') return
    setStatus(undefined)
    onCancel()
  }

  return (
    <Dialog
      testID="decision-modal"
      visible={visible}
      setIsVisible={cancel}
      title={translateText('iAcceptedJesusOn', { date: today() })}
      noActions
    >
      <View style={styles.content}>
        <TextField
          testID="decision-name"
          label={translateText('rememberThisDayMyName')}
          value={name}
          onChangeText={setName}
          autoCapitalize="words"
          autoCorrect={false}
          spellCheck={false}
        />
        <Paragraph>{translateText('afterPrayingToReceiveChristModal')}</Paragraph>
        {status === 'offline' && !isConnected && (
          <AlertBox type="error" text={translateText('noNetworkConnection')} />
        )}
        <Button
          type={ButtonTypes.RAISED_BRAND}
          text={translateText('acceptJesus')}
          testID="accept-jesus-decision"
          analyticsName="accept-jesus-decision"
          isLoading={status === 'saving'}
          onPress={accept}
          style={styles.button}
        />
        <Button
          type={ButtonTypes.GHOST_LIGHT}
          text={translateText('cancel')}
          testID="cancel-jesus-decision"
          analyticsName="cancel-jesus-decision"
          onPress={cancel}
          style={styles.button}
        />
      </View>
    </Dialog>
  )
}

const useStyles = makeStyles(() => ({
  content: { gap: vs(16), padding: layout.SCREEN_MARGIN, paddingTop: vs(8) },
  button: { marginVertical: 0 },
}))

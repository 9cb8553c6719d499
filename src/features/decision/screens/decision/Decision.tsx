import { useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'

import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadingIndicator } from '@/components/LoadingIndicator'
import { Snackbar } from '@/components/Snackbar'
import { translateText } from '@/i18n/translate'
import { useHasConnection } from '@/store/shared/hooks/useHasConnection'
import { useAppSelector } from '@/store/shared/storeHooks'
import { layout } from '@/theme/layout'
import { makeStyles } from '@/theme/makeStyles'
import { vs } from '@/theme/scale'

import { getDecision } from '../../decisionRecord'
import { DecisionMade } from './DecisionMade'
import { DecisionModal } from './DecisionModal'
import { DecisionNotMade } from './DecisionNotMade'
import { useDecisionVerses } from './useDecisionVerses'

export function Decision() {
  const styles = useStyles()
  const safeEnd = useSafeListEnd()
  const scrollView = useRef<ScrollView>(null)
  const { isConnected } = useHasConnection()
  const decision = useAppSelector(getDecision)
  const { decisionVerses, isLoading } = useDecisionVerses()
  const [isModalVisible, setIsModalVisible] = useState(false)
  const [isOfflineMessageVisible, setIsOfflineMessageVisible] = useState(false)

  function openModal() {
    if (isConnected) setIsModalVisible(true)
    else setIsOfflineMessageVisible(true)
  }

  function onDecisionMade() {
    setIsModalVisible(false)
    scrollView.current?.scrollTo({ y: 0 })
  }

  return (
    <View style={styles.screen}>
      {isLoading ? (
        <LoadingIndicator />
      ) : (
        <ScrollView ref={scrollView} contentContainerStyle={safeEnd}>
          <View style={styles.content}>
            {decision.date ? (
              <DecisionMade decision={decision} decisionVerses={decisionVerses} />
            ) : (
              <DecisionNotMade decisionVerses={decisionVerses} onAccept={openModal} />
            )}
          </View>
        </ScrollView>
      )}
      <DecisionModal
        visible={isModalVisible}
        onDecisionMade={onDecisionMade}
        onCancel={() => setIsModalVisible(false)}
      />
      <Snackbar
        testID="account-snackbar"
        visible={isOfflineMessageVisible}
        setIsVisible={setIsOfflineMessageVisible}
        labelText={translateText('noNetworkConnection')}
      />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  content: { gap: vs(40), paddingHorizontal: layout.SCREEN_MARGIN, paddingBottom: vs(24) },
}))

import { useRef, useState } from 'react'
import { ScrollView, View, type ScrollViewInstance } from 'react-native'

import { useSafeListEnd } from '@/components/list/useSafeListEnd'
import { LoadingIndicator } from '@/components/loading/LoadingIndicator'
import { Snackbar } from '@/components/overlays/Snackbar'
import { useNotice } from '@/store/shared/hooks/useNotice'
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
  const scrollView = useRef<ScrollViewInstance>(null)
  const { guard, snackbar } = useNotice()
  const decision = useAppSelector(getDecision)
  const { decisionVerses, isLoading } = useDecisionVerses()
  const [isModalVisible, setIsModalVisible] = useState(false)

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
              <DecisionNotMade
                decisionVerses={decisionVerses}
                onAccept={guard(() => setIsModalVisible(true))}
              />
            )}
          </View>
        </ScrollView>
      )}
      <DecisionModal
        visible={isModalVisible}
        onDecisionMade={onDecisionMade}
        onCancel={() => setIsModalVisible(false)}
      />
      <Snackbar {...snackbar} testID="account-snackbar" />
    </View>
  )
}

const useStyles = makeStyles(() => ({
  screen: { flex: 1 },
  content: { gap: vs(40), paddingHorizontal: layout.SCREEN_MARGIN, paddingBottom: vs(24) },
}))

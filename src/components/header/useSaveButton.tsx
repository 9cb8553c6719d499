import { useLayoutEffect } from 'react'
import { StyleSheet } from 'react-native'

import { ButtonTypes } from '@/core/appTypes'
import { useLatest } from '@/core/utils/useLatest'
import { translateText } from '@/i18n/translate'
import { useSharedStyles } from '@/theme/sharedStyles'

import { Button, type TapAnalytics } from '../controls/Button'
import { useSetHeader } from './headerOptions'

interface SaveButton extends Pick<TapAnalytics, 'analyticsName'> {
  /** Sent with the button's analytics: the record being edited, and whether it is a new one. */
  recordId?: string
  isNew?: boolean
  testID: string
  isDisabled?: boolean
  isSaving: boolean
  onPress: () => unknown
}

/** Puts "Save" into the header of an editor. */
export function useSaveButton(button: SaveButton) {
  const { analyticsName, recordId: id, isNew, testID, isDisabled, isSaving, onPress } = button
  const shared = useSharedStyles()
  const setHeader = useSetHeader()

  // Read at press time, so that typing does not re-render the header.
  const save = useLatest(onPress)

  useLayoutEffect(() => {
    setHeader({
      headerRight: () => (
        <Button
          testID={testID}
          type={ButtonTypes.FLAT_LIGHT}
          text={translateText('save')}
          analyticsName={analyticsName}
          analyticsAttributes={{ id, isNew }}
          disabled={isDisabled}
          isLoading={isSaving}
          onPress={() => save.current()}
          style={[shared.headerSaveButtonMargin, styles.button]}
        />
      ),
    })
  }, [setHeader, testID, analyticsName, id, isNew, isDisabled, isSaving, save, shared])
}

const styles = StyleSheet.create({ button: { marginVertical: 0 } })

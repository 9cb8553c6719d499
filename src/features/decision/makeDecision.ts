import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { action } from '@/core/actions'
import { fireButtonTap } from '@/core/analytics'
import type { DecisionRecord } from '@/core/records/decision'
import type { User } from '@/core/records/user'
import type { AppThunk } from '@/core/thunkUtils'
import { updateUser } from '@/features/session/userActions'
import { addActionToQueue } from '@/store/shared/queueActions'
import { getCanReachAppService, getUser, getUserId } from '@/store/shared/selectors'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'

export type DecisionOutcome = 'saved' | 'offline' | 'failed'

const toUserChanges = ({ name, date }: DecisionRecord): Partial<User> => ({
  profile: { decisionName: name, decisionDate: date },
})

export const makeDecision =
  (decision: DecisionRecord): AppThunk<Promise<DecisionOutcome>> =>
  async (dispatch, getState) => {
    if (getUserId(getState()) === undefined) {
      dispatch(updateAppSettingsAction(decision))
    } else {
      if (!getCanReachAppService(getState())) return 'offline'
      const outcome = await dispatch(updateUser(toUserChanges(decision)))
      if (!outcome.ok) {
        showUnreportedFailure(outcome.error)
        return 'failed'
      }
    }
    fireButtonTap('decisionMade')
    return 'saved'
  }

/**
 * Moves the decision of a guest who has just signed in to their account, unless that has one already.
 * The next guest on the device must not see it. The offline queue sends it, so no failure loses it.
 */
export const adoptGuestDecision = (): AppThunk => (dispatch, getState) => {
  const { settings } = getState()
  const { id, profile } = getUser(getState())
  if (id === undefined || !settings.date) return
  if (!profile?.decisionDate) {
    const changes = { id, ...toUserChanges(settings) }
    dispatch(action('USER_SUCCESS', { user: changes }))
    dispatch(
      addActionToQueue({ action: 'updateUser', args: [changes], filterValue: 'guest-decision' }),
    )
  }
  dispatch(updateAppSettingsAction({ name: '', date: '' }))
}

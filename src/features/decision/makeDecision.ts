import { showUnreportedFailure } from '@/components/failures/showUnreportedFailure'
import { fireButtonTap } from '@/core/analytics'
import type { DecisionRecord } from '@/core/records/decision'
import type { User } from '@/core/records/user'
import type { AppThunk } from '@/core/thunkUtils'
import { updateUser } from '@/features/session/userActions'
import { getCanReachAppService, getUser } from '@/store/shared/selectors'
import { updateAppSettingsAction } from '@/store/shared/settingsActions'

export type DecisionOutcome = 'saved' | 'offline' | 'failed'

function toUserChanges(user: User, decision: DecisionRecord): Partial<User> {
  const { email, firstName, lastName } = user
  return {
    email,
    firstName,
    lastName,
    // A social account may lack either part.
    name: [firstName, lastName].filter(Boolean).join(' ') || user.name,
    profile: { decisionName: decision.name, decisionDate: decision.date },
  }
}

export const makeDecision =
  (decision: DecisionRecord): AppThunk<Promise<DecisionOutcome>> =>
  async (dispatch, getState) => {
    const user = getUser(getState())
    if (user.id === undefined) {
      dispatch(updateAppSettingsAction(decision))
    } else {
      if (!getCanReachAppService(getState())) return 'offline'
      const outcome = await dispatch(updateUser(toUserChanges(user, decision)))
      if (!outcome.ok) {
        showUnreportedFailure(outcome.error)
        return 'failed'
      }
    }
    fireButtonTap('decisionMade')
    return 'saved'
  }

/**
 * Moves the decision of a guest who has signed in to their account, unless that has one already. The
 * next guest on the device must not see it.
 */
export const adoptGuestDecision = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { name, date } = getState().settings
  const user = getUser(getState())
  if (user.id === undefined || !date) return
  if (!user.profile?.decisionDate) {
    // The id makes it a quiet update: nobody has asked for it.
    const changes = { ...toUserChanges(user, { name, date }), id: user.id }
    const outcome = await dispatch(updateUser(changes))
    if (!outcome.ok) return
  }
  dispatch(updateAppSettingsAction({ name: '', date: '' }))
}

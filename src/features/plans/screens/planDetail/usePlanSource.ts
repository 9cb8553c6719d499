import type { RouteParams } from '@/core/routes'
import { useTranslatedCopy } from '@/features/playlists/translatedCopy'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { translatePlan } from '../../planActions'
import { useGetPlan } from '../../planHooks'

type Params = RouteParams['PLAN_DETAILS' | 'TEMPORARY_PLAN']

/** The plan that the route names, or the translated copy that it asks for, which is made once. */
export function usePlanSource(params: Params) {
  const dispatch = useAppDispatch()
  const translation = 'translation' in params ? params.translation : undefined
  const copy = useTranslatedCopy(
    translation &&
      (async () => {
        const outcome = await dispatch(translatePlan(translation))
        return outcome.ok ? outcome.result.id : undefined
      }),
  )
  const source = useGetPlan('planId' in params ? params.planId : copy.id)
  return { ...source, hasFailed: copy.hasFailed || source.hasFailed }
}

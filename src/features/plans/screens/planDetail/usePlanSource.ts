import { useEffect, useEffectEvent, useState } from 'react'

import type { RouteParams } from '@/core/routes'
import { useOnReconnect } from '@/store/shared/hooks/useOnReconnect'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { translatePlan } from '../../planActions'
import { useGetPlan } from '../../planHooks'

type Params = RouteParams['PLAN_DETAILS' | 'TEMPORARY_PLAN']

/** The plan that the route names, or the translated copy that it asks for, which is made once. */
export function usePlanSource(params: Params) {
  const dispatch = useAppDispatch()
  const translation = 'translation' in params ? params.translation : undefined
  const [copy, setCopy] = useState<{ id?: string; hasFailed?: boolean }>({})
  const source = useGetPlan('planId' in params ? params.planId : copy.id)

  async function translate() {
    if (!translation) return
    const outcome = await dispatch(translatePlan(translation))
    setCopy(outcome.ok ? { id: String(outcome.result.id) } : { hasFailed: true })
  }
  const translateOnOpening = useEffectEvent(() => void translate())
  useEffect(() => translateOnOpening(), [])

  function retry() {
    setCopy({})
    void translate()
  }
  useOnReconnect(() => copy.hasFailed && retry())

  return copy.hasFailed ? { ...source, hasFailed: true, retry } : source
}

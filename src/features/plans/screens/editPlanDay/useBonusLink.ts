import { useRef, useState } from 'react'

import { reportFailure } from '@/components/reportFailure'
import { matches, validate } from '@/i18n/validation'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { updatePlanDay } from '../../planDayActions'
import type { OfDay } from '../../tables/planDayTable'

const SCHEME = /^https?:\/\//
const LINK = /^(https?:\/\/)?[a-z\d]+([-.][a-z\d]+)*\.[a-z]{2,5}(:\d{1,5})?(\/\S*)?$/

/** The field of a day's bonus link, which is sent as soon as the user is done with it. */
export function useBonusLink(day: OfDay, storedLink: string) {
  const dispatch = useAppDispatch()
  const [typed, setTyped] = useState<string>()
  const [error, setError] = useState<string>()
  // Leaving the screen also leaves the field, and the two must share one request.
  const sending = useRef<Promise<boolean>>(undefined)
  const failedLink = useRef<string>(undefined)

  const text = (typed ?? storedLink).trim()
  const link = !text || SCHEME.test(text) ? text : `https://${text}`
  const isChanged = typed !== undefined && link !== storedLink

  async function send() {
    const changes = { externalContent: link }
    const { ok } = await reportFailure(dispatch(updatePlanDay({ ...day, changes })))
    sending.current = undefined
    failedLink.current = ok ? undefined : link
    return ok
  }

  /** Resolves to whether the screen may close. A failure holds it open only once. */
  async function save() {
    if (!isChanged) return true
    const errors = validate({ externalLink: text }, { externalLink: [matches(LINK)] })
    setError(errors?.externalLink?.[0])
    if (errors) return false
    if (failedLink.current === link) return true
    return (sending.current ??= send())
  }

  function onChangeText(value: string) {
    sending.current = failedLink.current = undefined
    setTyped(value)
    setError(undefined)
  }

  return { value: typed ?? storedLink, error, isChanged, onChangeText, save }
}

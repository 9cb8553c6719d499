import { useRef, useState } from 'react'

import { reportFailure } from '@/components/failures/reportFailure'
import { matches, validate } from '@/i18n/validation'
import { useAppDispatch } from '@/store/shared/storeHooks'

import { updatePlanDay } from '../../planDayActions'
import type { OfDay } from '../../tables/planDayTable'

const SCHEME = /^https?:\/\//
const LINK = /^(https?:\/\/)?[a-z\d]+([-.][a-z\d]+)*\.[a-z]{2,5}(:\d{1,5})?(\/\S*)?$/

interface Attempt {
  link: string
  /** Resolves to whether the link was stored. */
  end: Promise<boolean>
  hasFailed?: boolean
}

interface BonusLink {
  day: OfDay
  storedLink: string
  /** What was typed before an expired token closed the editor. */
  unsavedLink: string | undefined
}

/** The field of a day's bonus link. Leaving the field or the screen saves it. */
export function useBonusLink({ day, storedLink, unsavedLink }: BonusLink) {
  const dispatch = useAppDispatch()
  const [typed, setTyped] = useState(unsavedLink)
  const [error, setError] = useState<string>()
  /** What the service holds if not the stored link; null while that is being sent or has failed. */
  const [savedLink, setSavedLink] = useState<string | null>()
  // Leaving the screen also leaves the field, and both must share one request.
  const lastAttempt = useRef<Attempt>(undefined)

  const text = (typed ?? storedLink).trim()
  const link = !text || SCHEME.test(text) ? text : `https://${text}`

  async function send(previous: Attempt | undefined) {
    // Two requests at once could store the older link last.
    await previous?.end
    const changes = { externalContent: link }
    return (await reportFailure(dispatch(updatePlanDay({ ...day, changes })))).ok
  }

  /** Resolves to whether the screen may close. A failure prevents that only once. */
  async function save() {
    const last = lastAttempt.current
    if (typed === undefined || link === (last?.link ?? storedLink)) {
      return !last || last.hasFailed || last.end
    }
    const errors = validate({ externalLink: text }, { externalLink: [matches(LINK)] })
    setError(errors?.externalLink?.[0])
    if (errors) return false

    const attempt: Attempt = { link, end: send(last) }
    lastAttempt.current = attempt
    setSavedLink(null)
    attempt.hasFailed = !(await attempt.end)
    if (!attempt.hasFailed && lastAttempt.current === attempt) setSavedLink(link)
    return !attempt.hasFailed
  }

  function onChangeText(value: string) {
    if (lastAttempt.current?.hasFailed) lastAttempt.current = undefined
    setTyped(value)
    setError(undefined)
  }

  const isUnsaved =
    typed !== undefined && link !== (savedLink === undefined ? storedLink : savedLink)
  return { value: typed ?? storedLink, isUnsaved, error, onChangeText, save }
}

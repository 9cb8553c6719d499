import { nameBaseCharacterNumber, screenSizes } from '@/core/constants'
import type { SessionUser } from '@/core/records/user'

function getRowLength(width: number) {
  if (width <= screenSizes.small) return nameBaseCharacterNumber.small
  return width < screenSizes.medium ? nameBaseCharacterNumber.medium : nameBaseCharacterNumber.large
}

/** As much of the user's name as fits beside the label in a window of this width. */
export function getShownName(
  { firstName, lastName }: Pick<SessionUser, 'firstName' | 'lastName'>,
  label: string,
  width: number,
) {
  const budget = getRowLength(width) - label.length
  if (budget <= 0) return ''
  const letters = [...`${firstName ?? ''} ${lastName ?? ''}`.trim()]
  return letters.slice(0, budget).join('') + (letters.length > budget ? '...' : '')
}

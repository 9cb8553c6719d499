import { Fragment, type ReactElement } from 'react'

const GROUP_SIZE = 12

/**
 * Wraps many siblings in fragments, a dozen in each. When one of them re-renders, as any button does
 * while pressed, React searches for changed contexts from each of its siblings up to the root; for a
 * fragment it does so only once.
 */
export const inGroups = (elements: ReactElement[]) =>
  Array.from({ length: Math.ceil(elements.length / GROUP_SIZE) }, (_, index) => (
    <Fragment key={index}>{elements.slice(index * GROUP_SIZE, (index + 1) * GROUP_SIZE)}</Fragment>
  ))

import type { ReactElement } from 'react'
import { shallowEqual } from 'react-redux'

import { memo } from '@/core/utils/memo'

const GROUP_SIZE = 12

interface Props {
  elements: ReactElement[]
}

const Group = memo(
  ({ elements }: Props) => elements,
  ({ elements: before }: Props, { elements }: Props) =>
    elements.length === before.length &&
    elements.every(({ props }, index) => shallowEqual(props, before[index]?.props)),
)

/**
 * Makes many siblings, all of one component, cheap to re-render. For each sibling that React skips, it
 * looks for changed contexts all the way up to the root; this way it skips a dozen at once.
 */
export const inGroups = (elements: Props['elements']) =>
  Array.from({ length: Math.ceil(elements.length / GROUP_SIZE) }, (_, index) => (
    <Group key={index} elements={elements.slice(index * GROUP_SIZE, (index + 1) * GROUP_SIZE)} />
  ))

import { memo, type ReactElement } from 'react'
import { shallowEqual } from 'react-redux'

import { AfterFirstFrame } from '../loading/AfterFirstFrame'

const GROUP_SIZE = 12

interface GroupProps {
  items: ReactElement[]
}

const Group = memo(
  ({ items }: GroupProps) => items,
  ({ items: before }: GroupProps, { items }: GroupProps) =>
    items.length === before.length &&
    items.every(({ props }, index) => shallowEqual(props, before[index]?.props)),
)

interface Props {
  /** All of one component, with keys. */
  children: ReactElement[]
  /** How many fill a tall screen. The others follow after the first frame. */
  firstCount?: number
}

/**
 * Many items, outside a list. For each item that React skips, it looks for changed contexts all the way
 * up to the root; this way it skips a dozen at once.
 */
export function ItemGroups({ children, firstCount = children.length }: Props) {
  const groups: ReactElement[] = []
  for (let start = 0; start < children.length; start += GROUP_SIZE) {
    groups.push(<Group key={start} items={children.slice(start, start + GROUP_SIZE)} />)
  }
  const firstGroups = Math.ceil(firstCount / GROUP_SIZE)
  return (
    <>
      {groups.slice(0, firstGroups)}
      <AfterFirstFrame>{groups.slice(firstGroups)}</AfterFirstFrame>
    </>
  )
}

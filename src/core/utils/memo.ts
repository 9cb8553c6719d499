// eslint-disable-next-line @typescript-eslint/no-restricted-imports
import { memo as reactMemo, type FunctionComponent } from 'react'
import { shallowEqual } from 'react-redux'

/**
 * React's `memo`, always with a comparison. Without one, React 19.2 never updates the component's
 * `useEffectEvent`s, not even those inside its hooks: they keep the props of the first render.
 */
export const memo = <Props extends object>(
  component: FunctionComponent<Props>,
  arePropsEqual: (before: Props, after: Props) => boolean = shallowEqual,
) => reactMemo(component, arePropsEqual)

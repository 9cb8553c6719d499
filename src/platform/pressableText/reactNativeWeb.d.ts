declare module 'react-native-web' {
  import type { ReactElement } from 'react'

  /** A DOM element that understands `style`, `testID` and the like. */
  export function unstable_createElement(type: string, props: object): ReactElement
}

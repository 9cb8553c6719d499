import ContentLoader from 'react-content-loader'

import type { ShimmerComponent } from './types'

// The browser animates this shimmer itself; the native loader would re-render it from JS on each
// frame. The default title is an English tooltip.
export const Shimmer: ShimmerComponent = (props) => (
  <ContentLoader width="100%" height="100%" speed={1} title="" aria-hidden {...props} />
)

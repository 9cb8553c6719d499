import ContentLoader from 'react-content-loader/native'

import type { ShimmerComponent } from './types'

export const Shimmer: ShimmerComponent = (props) => (
  <ContentLoader width="100%" height="100%" speed={1} {...props} />
)

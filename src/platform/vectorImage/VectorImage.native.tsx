import { useEffect } from 'react'
import { SvgUri } from 'react-native-svg'

import type { VectorImageComponent } from './types'

// The library signals an unreadable file only by rendering the fallback.
function Failure({ onError }: { onError: () => void }) {
  useEffect(() => onError(), [onError])
  return null
}

export const VectorImage: VectorImageComponent = ({ uri, onError }) => (
  <SvgUri uri={uri} width="100%" height="100%" fallback={<Failure onError={onError} />} />
)

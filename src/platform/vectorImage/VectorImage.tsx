import { Image, StyleSheet } from 'react-native'

import type { VectorImageComponent } from './types'

// As an image, a third-party SVG can neither run scripts nor restyle the page.
export const VectorImage: VectorImageComponent = ({ uri, onError }) => (
  <Image source={{ uri }} resizeMode="contain" onError={onError} style={StyleSheet.absoluteFill} />
)

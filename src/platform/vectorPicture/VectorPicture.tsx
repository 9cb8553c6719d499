import { Image, StyleSheet } from 'react-native'

import type { VectorPictureComponent } from './types'

// As an image, a third-party SVG can neither run scripts nor restyle the page.
export const VectorPicture: VectorPictureComponent = ({ uri, onError }) => (
  <Image source={{ uri }} resizeMode="contain" onError={onError} style={StyleSheet.absoluteFill} />
)

import { StyleSheet, View, type ViewProps } from 'react-native'

interface Props extends ViewProps {
  enabled: boolean
  layout: unknown
}

export const CardContent = ({ enabled, layout, style, ...props }: Props) => (
  <View {...props} pointerEvents="box-none" style={[styles.card, style]} />
)

const styles = StyleSheet.create({ card: { flex: 1, overflow: 'hidden' } })

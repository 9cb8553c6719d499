import type { ReactNode } from 'react'

/** Draws the SVG file at an address, fitted into its parent. */
export type VectorPictureComponent = (props: { uri: string; onError: () => void }) => ReactNode

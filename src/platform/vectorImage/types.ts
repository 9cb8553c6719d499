import type { ReactNode } from 'react'

/** Renders the SVG file at a URL, fitted into its parent. */
export type VectorImageComponent = (props: { uri: string; onError: () => void }) => ReactNode

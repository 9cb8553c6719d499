// React Native no longer exports it. The navigators check for that, and work without it.
export const InteractionManager = undefined

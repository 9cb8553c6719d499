// React Native has none any more, and the navigators do without it.
export const InteractionManager = undefined

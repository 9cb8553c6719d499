// The path ends in `.web` because the `exports` of Expo's package would resolve to the phones' file.
export { default as registerRootComponent } from 'expo/src/launch/registerRootComponent.web'

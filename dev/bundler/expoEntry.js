// Expo's list of exports leads to the phones' files unless the browser's are named.
export { default as registerRootComponent } from 'expo/src/launch/registerRootComponent.web'

import 'expo/src/Expo.fx'

export { default as registerRootComponent } from 'expo/src/launch/registerRootComponent'

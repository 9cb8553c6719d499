export { NavigationBar } from 'expo-navigation-bar'
export { StatusBar } from 'expo-status-bar'

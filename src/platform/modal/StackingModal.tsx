// A browser stacks any number of modals by itself.
export { Modal as StackingModal } from 'react-native'

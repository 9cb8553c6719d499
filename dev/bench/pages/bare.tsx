import { registerRootComponent } from 'expo'
import { Text } from 'react-native'
import { BareShell } from './BareShell'

const Home = () => <Text testID="bare-text">In the beginning</Text>

registerRootComponent(() => <BareShell screen={Home} />)

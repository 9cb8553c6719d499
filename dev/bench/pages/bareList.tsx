import { FlashList } from '@shopify/flash-list'
import { registerRootComponent } from 'expo'
import { Pressable, Text } from 'react-native'
import { BareShell } from './BareShell'
import { rows } from './rows'

const renderRow = ({ item }: { item: (typeof rows)[number] }) => (
  <Pressable role="button" style={{ padding: 16 }}>
    <Text>{item.title}</Text>
    <Text>{item.description}</Text>
  </Pressable>
)

const Rows = () => <FlashList data={rows} renderItem={renderRow} />

registerRootComponent(() => <BareShell screen={Rows} />)

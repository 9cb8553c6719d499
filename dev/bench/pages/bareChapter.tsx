import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator, type StackScreenProps } from '@react-navigation/stack'
import { registerRootComponent } from 'expo'
import { useEffect, useState } from 'react'
import { Button, ScrollView, StyleSheet, Text } from 'react-native'
import { config } from '@/config'

type Verse = { verse_start: number; verse_text: string }
type Params = { home: undefined; chapter: { verses: Verse[] } }

const PSALM_119 = `${config.platformUrl}/bibles/filesets/ENGJXRO_ET/PSA/119?v=4&key=${config.platformKey}`
const Stack = createStackNavigator<Params>()

function Home({ navigation }: StackScreenProps<Params, 'home'>) {
  const [verses, setVerses] = useState<Verse[]>()
  useEffect(() => {
    void fetch(PSALM_119)
      .then((response) => response.json())
      .then(({ data }: { data: Verse[] }) => setVerses(data))
  }, [])
  return verses && <Button title="Open" onPress={() => navigation.push('chapter', { verses })} />
}

const Chapter = ({ navigation, route }: StackScreenProps<Params, 'chapter'>) => (
  <ScrollView>
    <Button title="Collapse" onPress={() => navigation.goBack()} />
    {route.params.verses.map((verse) => (
      <Text key={verse.verse_start} testID="verse" style={styles.verse}>
        <Text style={styles.number}>{verse.verse_start} </Text>
        {verse.verse_text}
      </Text>
    ))}
  </ScrollView>
)

const styles = StyleSheet.create({
  verse: { fontSize: 16, lineHeight: 24, paddingHorizontal: 24, paddingVertical: 6 },
  number: { fontSize: 11 },
})

registerRootComponent(() => (
  <NavigationContainer>
    <Stack.Navigator
      screenOptions={{ headerShown: false, cardStyle: { flex: 1 }, animation: 'slide_from_bottom' }}
    >
      <Stack.Screen name="home" component={Home} />
      <Stack.Screen name="chapter" component={Chapter} />
    </Stack.Navigator>
  </NavigationContainer>
))

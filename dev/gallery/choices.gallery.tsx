/*
 * Renders the choice controls on one scrolling page, wired to local state so that they respond
 * when touched. Tabs and chips are built from the same names and write to the same state, so a
 * choice made in one also moves the mark in the other. The two failure views at the end get no
 * props and show their default look.
 */
import { useState } from 'react'
import { ScrollView, View } from 'react-native'

import { ChipList } from '@/components/controls/ChipList'
import { HighlightColorsFilter } from '@/components/controls/HighlightColorsFilter'
import { LoadFailure } from '@/components/failures/LoadFailure'
import { NoConnectionScreen } from '@/components/failures/NoConnectionScreen'
import { Slider } from '@/components/controls/Slider'
import { SwitchRow } from '@/components/controls/SwitchRow'
import { Tabs } from '@/components/controls/Tabs'
import { useSharedStyles } from '@/theme/sharedStyles'

/**
 * Each name is key, label and selected value at once, so the names must stay distinct and the
 * initial state must be one of them.
 */
const names = ['Bibles', 'Languages', 'Countries']

export default function Choices() {
  const styles = useSharedStyles()
  const [chosen, choose] = useState('Bibles')
  // The disabled row gets this setter too, so a press that slipped through it would show in the
  // row above.
  const [isOn, setIsOn] = useState(true)
  const [size, setSize] = useState(4)
  const [color, setColor] = useState('')

  return (
    <ScrollView>
      <Tabs
        tabs={names.map((key) => ({ key, label: key }))}
        selectedKey={chosen}
        onSelect={choose}
      />
      <SwitchRow
        label="Automatisch zum nächsten Vers blättern"
        value={isOn}
        onValueChange={setIsOn}
      />
      <SwitchRow label="Disabled" value={false} onValueChange={setIsOn} disabled />
      <View style={[styles.screenPadding, { gap: 8 }]}>
        <ChipList
          data={names.map((name) => ({ name, active: name === chosen }))}
          onItemPressed={({ name }) => choose(name)}
        />
        <Slider value={size} max={10} onChange={setSize} aria-label="Size" />
        <HighlightColorsFilter selectedColor={color} onColorPressed={setColor} />
      </View>
      <LoadFailure />
      <NoConnectionScreen />
    </ScrollView>
  )
}

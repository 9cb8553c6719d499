import { registerRootComponent } from 'expo'
import { List } from '@/components/list/List'
import { ListItemTypes } from '@/core/appTypes'
import { ThemeProvider } from '@/theme/ThemeProvider'
import { BareShell } from './BareShell'
import { rows } from './rows'

const sections = [{ data: rows.map((row) => ({ ...row, type: ListItemTypes.LANGUAGE })) }]
const ignorePress = () => {}

const Rows = () => (
  <ThemeProvider>
    <List data={sections} hasSections={false} onItemPressed={ignorePress} />
  </ThemeProvider>
)

registerRootComponent(() => <BareShell screen={Rows} />)

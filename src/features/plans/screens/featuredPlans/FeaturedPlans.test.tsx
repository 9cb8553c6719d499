/*
 * Runs the featured plans screen in a real navigator against local services, with a guest in the
 * store. The rule on the plans request makes the first load fail, so the test goes through the
 * failure message, the retry and the list before it presses a plan.
 */
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { fireEvent, render, screen } from '@testing-library/react-native'
import { Provider } from 'react-redux'

import { openTab } from '@/core/navigationRef'
import { Routes, type RouteParams } from '@/core/routes'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, guest } from '@dev/testing/testStore'

import { FeaturedPlans } from './FeaturedPlans'

// Replaces the module's functions with mocks, so `openTab` records its call instead of navigating.
jest.mock('@/core/navigationRef')
// Two lookups may wait 20 seconds each, which Jest's default limit of 5 seconds would cut short.
jest.setTimeout(60_000)

const services = setUpLocalServices()
const Stack = createStackNavigator<RouteParams>()
const find = (label: RegExp) => screen.findByLabelText(label, {}, { timeout: 20_000 })

it('lists the featured plans for a guest, also after a failure, and opens one', async () => {
  // Added before rendering, so that the screen's first request already meets the rule.
  await services.addRule({ path: '*/plans', drop: true })
  render(
    <Provider store={createTestStore({ user: guest })}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name={Routes.PLANS_FEATURED} component={FeaturedPlans} />
        </Stack.Navigator>
      </NavigationContainer>
    </Provider>,
  )
  fireEvent.press(await find(/Try again/))
  fireEvent.press(await find(/Easter week/))
  expect(screen.getByText('7 Days')).toBeTruthy()
  expect(openTab).toHaveBeenCalledWith(
    Routes.TABS_DISCOVER,
    Routes.DISCOVER_PLAN_DETAILS,
    expect.objectContaining({ planId: '70', planName: 'Easter week' }),
  )
})

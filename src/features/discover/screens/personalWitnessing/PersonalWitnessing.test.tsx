import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react-native'
import type { WebViewProps } from 'react-native-webview'
import { Provider } from 'react-redux'

import { GlobalDialog } from '@/components/overlays/GlobalDialog'
import { config } from '@/config'
import type { SessionUser } from '@/core/records/user'
import { setUpLocalServices } from '@dev/testing/localServices'
import { createTestStore, guest, sampleUsers } from '@dev/testing/testStore'

import { PersonalWitnessing } from './PersonalWitnessing'

// A plain string serves as a host component, so the tests can read the props given to the web view
// and fire its events without native code.
jest.mock('react-native-webview', () => ({ WebView: 'NativeWebView' }))

const services = setUpLocalServices()
// One test may wait several times for up to 20 seconds, which Jest's default limit would cut
// short.
jest.setTimeout(60_000)

const Stack = createStackNavigator()
const patiently = { timeout: 20_000 }
const WATCHED = '/society/api/personal_witnessing/watched'

function open(user: SessionUser) {
  render(
    <Provider store={createTestStore({ user })}>
      <NavigationContainer>
        <Stack.Navigator screenOptions={{ animation: 'none' }}>
          <Stack.Screen name="Courses" component={PersonalWitnessing} />
        </Stack.Navigator>
      </NavigationContainer>
      <GlobalDialog />
    </Provider>,
  )
}

/**
 * The empty object stands for the match options; the timeout has to come third, among the wait
 * options.
 */
const findPlayer = (title: string) => screen.findByLabelText(title, {}, patiently)

/**
 * The sender's URL defaults to the real player page, so a test names it just when the origin
 * matters.
 */
async function post(title: string, data: string, url = config.videoPlayerUrl) {
  fireEvent(await findPlayer(title), 'message', { nativeEvent: { url, data } })
}

const ENDED = '{"event":"ended"}'

// The first three messages must have no effect: one has a foreign host that merely begins like the
// right one, one reports another event, and one is not JSON.
it('marks a course only when its own player, on the video host, reports the end', async () => {
  open(sampleUsers.ben)
  await post('Course One', ENDED, `${new URL(config.videoPlayerUrl).origin}.example.org/player`)
  await post('Course One', '{"event":"pause"}')
  await post('Course One', 'ended')
  await post('Course Two', ENDED)

  await waitFor(() => within(screen.getByTestId('course-2')).getByLabelText('Completed'), patiently)
  // An array matches only at equal length, so this also proves that Course One sent nothing.
  expect(await services.requests(WATCHED)).toMatchObject([{ body: { content_id: 2 } }])
})

it('gives each player its video, and lets it go nowhere else', async () => {
  open(guest)
  const first = (await findPlayer('Course One')).props as WebViewProps
  const second = (await findPlayer('Course Two')).props as WebViewProps
  const options = '&pip=0&playsinline=1&responsive=true&transcript=false'

  // Only the first course has a hash, so `h` must be missing from the second address rather than
  // empty.
  expect([first.source, second.source]).toEqual([
    { uri: `${config.videoPlayerUrl}?video=100001${options}&h=abc123` },
    { uri: `${config.videoPlayerUrl}?video=100002${options}` },
  ])
  // The cast lets the test pass just the URL, without the other fields of a navigation request.
  const mayLoad = (url: string) => first.onShouldStartLoadWithRequest?.({ url } as never)
  expect([config.videoPlayerUrl, 'https://example.org/', 'tel:1'].map(mayLoad)).toEqual([
    true,
    false,
    false,
  ])
})

it('offers a guest to try a failed load again, and sends no mark', async () => {
  await services.addRule({ path: '/society/api/personal_witnessing', drop: true })
  open(guest)
  fireEvent.press(await screen.findByLabelText('Try again', {}, patiently))
  await post('Course One', ENDED)

  // The list must still be on screen after the message: a guest's mark is dropped without a reload
  // or a failure.
  await findPlayer('Course One')
  expect(await services.requests(WATCHED)).toEqual([])
})

it('says when a mark was not saved', async () => {
  await services.addRule({ path: WATCHED, drop: true })
  open(sampleUsers.ben)
  await post('Course One', ENDED)

  // The message has to be awaited first, as the missing mark would prove nothing before the
  // request had failed.
  await screen.findByText('An unknown error occurred, please try again.', {}, patiently)
  expect(screen.queryByLabelText('Completed')).toBeNull()
})

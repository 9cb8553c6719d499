import type { Person } from '../outside/identity'
import { hashPassword } from '../society/passwords'
import { newUser, type User } from '../society/records'
import { createdAt } from '../values'

export const SOCIETY = 1
export const ANN = 1001
export const BEN = 1002
const CLEO = 1003

export const SAMPLE_TIME = '2024-03-01 10:00:00'

export const SAMPLE_SIGN_IN = { email: 'ann@example.org', password: 'sample-pass-1' }

function member(id: number, first_name: string, last_name: string, password: string): User {
  const handle = first_name.toLowerCase()
  const name = `${first_name} ${last_name}`
  return {
    ...newUser(id, { email: `${handle}@example.org`, name, first_name, last_name }),
    token: `sample-token-${handle}`,
    password: hashPassword(password),
  }
}

export function sampleUsers(): User[] {
  const ann = member(ANN, 'Ann', 'Lee', SAMPLE_SIGN_IN.password)
  ann.details.profile = {
    address_1: '1 Main St',
    city: 'Springfield',
    state: 'IL',
    zip: '62701',
    country_id: 'US',
    birthday: '1990-05-01 00:00:00',
    decision_name: 'Ann',
    decision_date: '2023-12-25',
  }
  ann.accounts.push({
    project_id: 1,
    provider_id: 'google',
    provider_user_id: 'g-555',
    ...createdAt('2024-01-05 10:00:00'),
  })
  ann.followedPlaylists.add(701)
  ann.startDates.set(71, '2024-03-24').set(99, '2024-03-04')
  ann.completedItems.add(9081).add(9091)
  ann.watchedCourses.add(3)

  const cleo = member(CLEO, 'Cleo', 'Marsh', 'sample-pass-3')
  cleo.details.profile = { decision_name: 'Cleo', decision_date: '12/25/2023' }

  const society = newUser(SOCIETY, { email: 'society@example.org', name: 'Sample Society' })
  return [society, ann, member(BEN, 'Ben', 'Ode', 'sample-pass-2'), cleo]
}

/** The people known to the sign-in providers. Dana has no account with the society. */
export const samplePersons: Person[] = [
  { number: 555, firstName: 'Ann', lastName: 'Lee', email: 'ann@example.org' },
  { number: 556, firstName: 'Ben', lastName: 'Ode', email: 'ben@example.org' },
  { number: 557, firstName: 'Dana', lastName: 'Reed', email: 'dana@example.org' },
]

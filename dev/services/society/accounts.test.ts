import { setUpTestClient } from '../testClient'

const { send, json, status } = setUpTestClient()
const ann = { email: 'ann@example.org', password: 'sample-pass-1' }
const logIn = (body: object) => status('POST /society/api/login', { body })

it('registers a user, who can sign in and be deleted only with the password', async () => {
  const body = { email: 'eve@example.org', password: 'long enough', name: 'Eve' }
  const { data } = await json<{ data: { api_token: string } }>('POST /society/api/users', { body })
  const deletion = `DELETE /society/api/users?api_token=${data.api_token}`

  expect(await json('POST /society/api/login', { body })).toEqual(data)
  expect(JSON.stringify(data)).not.toContain('password')
  expect(await status(deletion, { body: { password: 'wrong' } })).toBe(401)
  expect(await status(deletion)).toBe(401)
  expect(await status(deletion, { body })).toBe(200)
  expect(await logIn(body)).toBe(401)
})

it('reports per field why a registration is rejected', async () => {
  const body = { email: 'ANN@example.org', password: 'short' }
  expect(await (await send('POST /society/api/users', { body })).json()).toEqual({
    message: {
      email: ['The email has already been taken.'],
      password: ['The password must be at least 8 characters.'],
    },
  })
})

it('clears what an update of a user leaves out, but no password', async () => {
  const { email } = ann
  const body = { id: 7, email, password: 'stolen-pass', name: 'Anna', profile: { city: 'Peoria' } }
  await json('PUT /society/api/users/1001', { as: 'ann', body })
  expect(await json('POST /society/api/login', { body: ann })).toEqual({
    id: 1001,
    email,
    name: 'Anna',
    profile: { city: 'Peoria' },
    api_token: 'sample-token-ann',
    accounts: expect.any(Array) as unknown,
  })
})

it('changes a password on proof of the old one', async () => {
  const change = (old_password: string) =>
    status('POST /society/api/users/password/reset', {
      body: {
        ...ann,
        old_password,
        new_password: 'brand new',
        new_password_confirmation: 'brand new',
      },
    })
  expect([await change('wrong'), await change(ann.password)]).toEqual([401, 200])
  expect([await logIn(ann), await logIn({ ...ann, password: 'brand new' })]).toEqual([401, 200])
})

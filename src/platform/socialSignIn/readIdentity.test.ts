import { readIdentity } from './readIdentity'

const tokenOf = (claims: object) =>
  `header.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.signature`

it('reads names in any script', () => {
  const token = tokenOf({ sub: 'g-1', given_name: 'Zoë', family_name: '李???>>>' })
  expect(readIdentity(token)).toMatchObject({ id: 'g-1', token, name: 'Zoë 李???>>>' })
})

it('takes the e-mail address from the token when the provider no longer sends it', () => {
  const token = tokenOf({ sub: 'a-1', email: 'ann@example.org' })
  expect(readIdentity(token, { email: null, firstName: null })).toMatchObject({
    email: 'ann@example.org',
    name: '',
    firstName: '',
  })
})

it.each(['nonsense', tokenOf({ email: 'ann@example.org' })])('rejects %s', (token) => {
  expect(() => readIdentity(token)).toThrow()
})

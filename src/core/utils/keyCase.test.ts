import { camelizeKeys, snakeKeys } from './keyCase'

it('turns keys into camel case at every depth and leaves values alone', () => {
  const response = {
    total_pages: 3,
    data: [{ filesets: { 'hlx-prod': [{ set_type: 'text_plain' }] }, address_1: null, v2_id: 7 }],
    verses: { bonus_1: { Luke: { 1: [1, 2] } } },
  }
  expect(camelizeKeys(response)).toEqual({
    totalPages: 3,
    data: [{ filesets: { hlxProd: [{ setType: 'text_plain' }] }, address1: null, v2Id: 7 }],
    verses: { bonus1: { Luke: { 1: [1, 2] } } },
  })
})

it('turns keys into snake case, keeping those that are and the dates among the values', () => {
  const at = new Date(0)
  expect(snakeKeys({ v2Id: 'aB', items: [{ bookId: 1, address_1: 2, createdAt: at }] })).toEqual({
    v2_id: 'aB',
    items: [{ book_id: 1, address_1: 2, created_at: at }],
  })
})

it.each([camelizeKeys, snakeKeys])('drops the keys that lead to a prototype (%#)', (convert) => {
  const hostile: unknown = JSON.parse('{"__proto__":{"a":1},"b":{"constructor":1,"prototype":2}}')
  const converted = convert(hostile)
  expect(converted).toEqual({ b: {} })
  expect(converted).not.toHaveProperty('a')
})

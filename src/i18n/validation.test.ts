import { emailAddress, equalTo, minimumLength, presence, validate, wholeNumber } from './validation'

const constraints = {
  email: [presence, emailAddress],
  password: [presence],
  confirmPassword: [presence, equalTo('password'), minimumLength(8, 'thePasswordMustBeAt')],
  suggestedStartDate: [presence],
  days: [presence, wholeNumber({ greaterThan: 0, lessThan: 1095 })],
}
const valid = {
  email: "o'neil+bible@mail.example.org",
  password: 'long enough',
  confirmPassword: 'long enough',
  suggestedStartDate: new Date(),
  days: '1094',
}

it('passes a valid form', () => expect(validate(valid, constraints)).toBeUndefined())

it.each([
  ['email', ' ', ["Email can't be blank"]],
  ['email', 'ann@example', ['Invalid email address']],
  ['email', 'ann lee@example.org', ['Invalid email address']],
  ['confirmPassword', '', ["Password confirmation can't be blank"]],
  [
    'confirmPassword',
    'short',
    [
      'Password confirmation does not match Password',
      'The password must be at least 8 characters.',
    ],
  ],
  ['suggestedStartDate', null, ["Suggested Start Date can't be blank"]],
  ['days', '0', ['Days must be greater than 0']],
  ['days', '1095', ['Days is invalid']],
  ['days', '1.5', ['Days is invalid']],
  ['days', 'many', ['Days is invalid']],
])('rejects %s = %j', (field, value, messages) =>
  expect(validate({ ...valid, [field]: value }, constraints)).toEqual({ [field]: messages }),
)

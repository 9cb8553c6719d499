import { isTextKey, type TextKey, translateText } from './translate'

/** Returns the error message in the current language, or undefined when the value is valid. */
export type Rule = (
  value: unknown,
  field: string,
  form: Readonly<Record<string, unknown>>,
) => string | undefined

export type Constraints<Field extends string = string> = Record<Field, readonly Rule[]>

/** The messages of each failing field, in the order of its rules. */
export type ValidationErrors<Field extends string = string> = Partial<Record<Field, string[]>>

const EMAIL_ADDRESS = /^[^\s@"(),:;<>[\\\]]+@([^\s@"(),:;<>[\\\].]+\.)+[^\s@"(),:;<>[\\\].]{2,}$/

const REQUIRED_TEXTS: Partial<Record<string, TextKey>> = {
  password: 'requiredPassword',
  email: 'requiredEmail',
  confirmPassword: 'requiredConfirmPassword',
}

/** "suggestedStartDate" → "Suggested start date". */
const readableName = (field: string) =>
  field.charAt(0).toUpperCase() + field.slice(1).replace(/[A-Z]/g, ' $&').toLowerCase()

function translatedName(field: string) {
  const key = field === 'zip' ? 'postalCode' : field
  return isTextKey(key) ? translateText(key) : readableName(field)
}

const afterName = (field: string, message: string) => `${translatedName(field)} ${message}`

const isBlank = (value: unknown) =>
  value === undefined || value === null || (typeof value === 'string' && value.trim() === '')

export const presence: Rule = (value, field) => {
  if (!isBlank(value)) return undefined
  const ownText = REQUIRED_TEXTS[field]
  return ownText
    ? translateText(ownText, { attribute: translatedName(field) })
    : afterName(field, translateText('cantBeBlank'))
}

// The rules below accept a blank value: only `presence` makes a field required.

export const emailAddress: Rule = (value) =>
  isBlank(value) || EMAIL_ADDRESS.test(String(value))
    ? undefined
    : translateText('invalidEmailAddress')

export const matches =
  (pattern: RegExp): Rule =>
  (value, field) =>
    isBlank(value) || pattern.test(String(value))
      ? undefined
      : afterName(field, translateText('isInvalid'))

export const equalTo =
  (otherField: string): Rule =>
  (value, field, form) =>
    isBlank(value) || value === form[otherField]
      ? undefined
      : translateText('isNotEqualToField', {
          currentField: translatedName(field),
          field: translatedName(otherField),
        })

export const minimumLength =
  (length: number, message: TextKey): Rule =>
  (value) =>
    isBlank(value) || String(value).length >= length ? undefined : translateText(message)

export const wholeNumber =
  ({ greaterThan, lessThan = Infinity }: { greaterThan: number; lessThan?: number }): Rule =>
  (value, field) => {
    if (isBlank(value)) return undefined
    const number = Number(value)
    if (number <= greaterThan) {
      return afterName(field, translateText('mustBeGreaterThanValue', { value: greaterThan }))
    }
    return Number.isInteger(number) && number < lessThan
      ? undefined
      : afterName(field, translateText('isInvalid'))
  }

/** Validates a form against its rules. Returns undefined when every field is valid. */
export function validate<Field extends string>(
  form: Readonly<Record<NoInfer<Field>, unknown>>,
  constraints: Constraints<Field>,
): ValidationErrors<Field> | undefined {
  const errors: ValidationErrors<Field> = {}
  for (const field in constraints) {
    const messages = constraints[field].flatMap((rule) => rule(form[field], field, form) ?? [])
    if (messages.length > 0) errors[field] = messages
  }
  return Object.keys(errors).length > 0 ? errors : undefined
}

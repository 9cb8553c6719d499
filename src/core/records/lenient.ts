import * as v from 'valibot'

import { isSafeKey } from '@/core/utils/isSafeKey'

export type Schema<Output = unknown> = v.GenericSchema<unknown, Output>

export type Infer<Of extends v.GenericSchema> = v.InferOutput<Of>

export const text = v.string()

/** A text that identifies something, and may become the key of a map. */
export const key = v.pipe(text, v.nonEmpty(), v.check(isSafeKey))

/** The services send some numbers as text. */
export const number = v.union([v.number(), v.pipe(text, v.decimal(), v.transform(Number))])

export const flag = v.union([
  v.boolean(),
  v.pipe(
    v.picklist([0, 1]),
    v.transform((bit) => bit === 1),
  ),
])

/** One of a set of names, to which the services may add. */
export const openEnum = <Name extends string>() => key as Schema as Schema<Name>

/** Unknown fields pass, but stay out of the type, where they would hide misspellings. */
export const record = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.looseObject(entries) as unknown as v.ObjectSchema<Entries, undefined>

/** Undefined when missing, null or unusable. */
export const optional = <Output>(schema: Schema<Output>) =>
  v.fallback(v.optional(schema), undefined)

/** Like `optional`, but null stays null. */
export const nullish = <Output>(schema: Schema<Output>) => v.fallback(v.nullish(schema), undefined)

/** The default when missing, null or unusable. */
export const or = <Output>(schema: Schema<Output>, value: NoInfer<Output>): Schema<Output> =>
  v.fallback(schema, () => value)

export const label = or(text, '')

/** Drops unusable items. A list of nothing else is unusable itself, rather than empty. */
export const list = <Item>(item: Schema<Item>): Schema<Item[]> =>
  v.pipe(
    v.array(v.unknown()),
    v.rawTransform(({ dataset: { value }, addIssue }) => {
      const items = value.flatMap((entry) => {
        const result = v.safeParse(item, entry)
        return result.success ? [result.output] : []
      })
      if (value.length > 0 && items.length === 0) addIssue()
      return items
    }),
  )

export const listOrEmpty = <Item>(item: Schema<Item>): Schema<Item[]> =>
  v.fallback(list(item), () => [])

/**
 * A list that the app sends back to reorder it, which deletes whatever is left out. So no item is
 * dropped: one that is unusable makes the list's record unusable. Undefined when missing or null.
 */
export const wholeList = <Item>(item: Schema<Item>) =>
  v.optional(
    v.pipe(
      v.nullable(v.array(item)),
      v.transform((items) => items ?? undefined),
    ),
  )

/** Values by any key; drops the unusable ones. */
export const dictionary = <Value>(value: Schema<Value>): Schema<Record<string, Value>> =>
  v.pipe(
    v.record(text, optional(value)),
    v.transform((all) => {
      const usable = Object.entries(all).filter(([, entry]) => entry !== undefined)
      return Object.fromEntries(usable) as Record<string, Value>
    }),
  )

import { randomBytes } from 'node:crypto'

/** The whole numbers from `first` to `last`, both included. */
export const range = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, n) => first + n)

export const sum = (numbers: number[]) => numbers.reduce((total, n) => total + n, 0)

const fold = (text: string) => text.toLowerCase().replaceAll('’', "'")

/** Whether one of the texts holds `wanted`, whatever their case and their kind of apostrophe. */
export const mentions = (wanted: string, ...texts: (string | null | undefined)[]) =>
  texts.some((text) => fold(text ?? '').includes(fold(wanted)))

/** The current time as `yyyy-MM-dd HH:mm:ss`. */
export const now = () => new Date().toISOString().slice(0, 19).replace('T', ' ')

export const createdAt = (time: string) => ({ created_at: time, updated_at: time })

export const randomId = (bytes: number) => randomBytes(bytes).toString('hex')

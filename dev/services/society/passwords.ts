import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

export interface PasswordHash {
  salt: Buffer
  hash: Buffer
}

// A low cost, because every start and reset hashes the sample passwords again.
const derive = (password: string, salt: Buffer) => scryptSync(password, salt, 32, { cost: 1024 })

export function hashPassword(password: string): PasswordHash {
  const salt = randomBytes(16)
  return { salt, hash: derive(password, salt) }
}

export const passwordFits = (password: string | undefined, stored: PasswordHash | undefined) =>
  password !== undefined &&
  stored !== undefined &&
  timingSafeEqual(derive(password, stored.salt), stored.hash)

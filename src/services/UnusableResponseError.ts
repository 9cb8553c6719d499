/** A response came with a good status, but is not what was asked for. It may be a gateway's. */
export class UnusableResponseError extends Error {
  constructor(expected: string) {
    super(`Unusable response: ${expected}`)
    this.name = 'UnusableResponseError'
  }
}

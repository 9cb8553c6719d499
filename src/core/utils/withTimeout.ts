/**
 * Rejects if the work has not settled in time. The work is not cancelled; its result is ignored.
 */
export function withTimeout<Result>(work: Promise<Result>, ms: number) {
  return new Promise<Result>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('No response in time')), ms)
    void work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

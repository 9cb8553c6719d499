/** Fails if the work has not ended in time. The work itself goes on, unheard. */
export function withTimeout<Result>(work: Promise<Result>, ms: number) {
  return new Promise<Result>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('No answer in time')), ms)
    void work.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

interface Scheduler {
  postTask(task: () => void, options: { priority: 'background' }): Promise<void>
}

/**
 * Lets the screen render before a long piece of work. Without a scheduler, as on phones, it returns
 * at once.
 */
export const yieldToFrames = async () =>
  (globalThis as { scheduler?: Scheduler }).scheduler?.postTask(() => undefined, {
    priority: 'background',
  })

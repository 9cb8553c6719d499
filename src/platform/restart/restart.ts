import { reload } from './reload'

const lastTasks = new Set<() => Promise<unknown>>()

/** Registers work that must be finished before a restart, such as saving. */
export function beforeRestart(task: () => Promise<unknown>) {
  lastTasks.add(task)
}

export async function restartApp() {
  await Promise.allSettled([...lastTasks].map((task) => task()))
  await reload()
}

interface Load {
  hasFailed: boolean
  retry: () => void
}

/** For a screen that shows several loads as one. */
export function combineLoads(...loads: Load[]): Load {
  const failed = loads.filter(({ hasFailed }) => hasFailed)
  return { hasFailed: failed.length > 0, retry: () => failed.forEach(({ retry }) => retry()) }
}

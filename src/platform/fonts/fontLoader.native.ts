import { loadAsync } from 'expo-font'

import type { FontLoader } from './types'

export const fontLoader: FontLoader = {
  async load(files) {
    await Promise.allSettled(files.map(({ family, source }) => loadAsync(family, source)))
  },

  // Each file is a family of its own, so no weight is named.
  styleOf: ({ family }) => ({ fontFamily: family }),
}

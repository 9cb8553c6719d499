import { loadAsync } from 'expo-font'

import type { FontLoader } from './types'

export const fontLoader: FontLoader = {
  async load(files) {
    await Promise.allSettled(files.map(({ family, source }) => loadAsync(family, source)))
  },

  // Each file holds one weight. Naming a weight as well makes Android fall back to its own font.
  styleOf: ({ family }) => ({ fontFamily: family }),
}

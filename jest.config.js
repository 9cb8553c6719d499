// Keeps Node's `fetch`, which reaches the local services; Expo's own needs a phone.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1'

/** Packages that ship modules or source that Node cannot run as they are. */
const untransformed = [
  '(jest-)?react-native(?!-web/)',
  '@react-native',
  'expo',
  '@expo',
  '@react-navigation',
  'standard-navigation',
  '@shopify/flash-list',
  '@kesha-antonov',
  '@reduxjs/toolkit/dist/(?!cjs|.*/cjs)',
  'immer/dist/(?!cjs)',
  'react-redux/dist/(?!cjs)',
  'htmlparser2',
  'domhandler',
  'domutils',
  'dom-serializer',
  'domelementtype',
  'entities',
]

const shared = {
  roots: ['<rootDir>/src', '<rootDir>/dev', '<rootDir>/plugins'],
  setupFilesAfterEnv: [
    '<rootDir>/dev/testing/jest/setUpFiles.js',
    '<rootDir>/dev/testing/jest/failOnReducerFailure.js',
  ],
  cacheDirectory: '<rootDir>/.cache/jest',
  transformIgnorePatterns: [`/node_modules/(?!${untransformed.join('|')})`],
}

const aliases = { '^@/(.*)$': '<rootDir>/src/$1', '^@dev/(.*)$': '<rootDir>/dev/$1' }

module.exports = {
  // The first run compiles React Native inside the first test that needs it.
  testTimeout: 30_000,
  projects: [
    {
      ...shared,
      // Plain Node with the web side of every platform pair.
      displayName: 'logic',
      testEnvironment: 'node',
      testMatch: ['**/*.test.ts'],
      moduleFileExtensions: ['web.ts', 'web.tsx', 'web.js', 'ts', 'tsx', 'js', 'json'],
      moduleNameMapper: {
        ...aliases,
        '^react-native$': 'react-native-web',
        '^react-native-web/dist/(?!cjs)(.*)$': 'react-native-web/dist/cjs/$1',
      },
      transform: {
        '\\.[jt]sx?$': [
          'babel-jest',
          { caller: { name: 'metro', bundler: 'jest', platform: 'web' } },
        ],
        '\\.(png|jpe?g|gif|webp|svg|ttf|otf|mp3|mp4)$':
          'jest-expo/src/preset/assetFileTransformer.js',
      },
      setupFiles: ['<rootDir>/dev/testing/jest/setUpLogic.js'],
    },
    {
      ...shared,
      // React Native's test renderer with the native side of every platform pair.
      displayName: 'screens',
      preset: 'jest-expo',
      testMatch: ['**/*.test.tsx'],
      moduleNameMapper: aliases,
      setupFiles: ['<rootDir>/dev/testing/jest/setUpScreens.js'],
    },
  ],
}

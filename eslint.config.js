/**
 * Configures ESLint as a list of blocks, each of which applies to the files that its patterns
 * match. General rules come first, then those for TypeScript with type information, for hooks and
 * for the app's own source. The source block adds two local rules, a ban on import cycles and a
 * ban on React Native's own `Text`. Blocks near the end loosen single rules for a few files.
 */
const js = require('@eslint/js')
const prettier = require('eslint-config-prettier')
const { createTypeScriptImportResolver } = require('eslint-import-resolver-typescript')
const { importX } = require('eslint-plugin-import-x')
const reactHooks = require('eslint-plugin-react-hooks')
const { defineConfig } = require('eslint/config')
const globals = require('globals')
const typescript = require('typescript-eslint')
/**
 * Both are registered below under the plugin name `house`, which is why the rules are switched on
 * as `house/hermes` and `house/layers`.
 */
const { hermes } = require('./dev/lint/hermes')
const { layers } = require('./dev/lint/layers')

/**
 * Used in two ways: the block for the app's source leaves these files out, and a later block lets
 * them assign values typed `any`. A file such as `src/a.test.tsx` is therefore still linted with
 * type information, but may import across layers.
 */
const tests = ['**/*.test.{ts,tsx}']

/** Hints, actions and a `View`'s `accessibilityViewIsModal` have no such twin, and so stay. */
const accessibilityProps = Object.entries({
  accessibilityRole: 'role',
  accessibilityLabel: 'aria-label',
  accessibilityLabelledBy: 'aria-labelledby',
  accessibilityState: 'aria-busy, aria-checked, aria-disabled, aria-expanded or aria-selected',
  accessibilityValue: 'aria-valuemin, aria-valuemax, aria-valuenow and aria-valuetext',
  accessibilityLiveRegion: 'aria-live',
  accessibilityElementsHidden: 'aria-hidden',
}).map(([name, twin]) => ({
  selector: `JSXAttribute[name.name="${name}"]`,
  message: `Use ${twin}, which phones and browsers both understand.`,
}))

// Order matters, because for the same rule a later block wins. `src/components/Text.tsx` first
// gets the ban on importing `Text` and then has it lifted; with the two swapped, the ban would
// hold there too. `prettier` comes last to switch off rules that conflict with formatting. The
// first block has nothing but `ignores`, so its folders are skipped altogether, whereas `ignores`
// beside `files` narrows just that block.
module.exports = defineConfig(
  { ignores: ['.cache', '.expo', 'dist', 'android', 'ios'] },
  js.configs.recommended,
  { rules: { eqeqeq: ['error', 'always', { null: 'ignore' }] } },
  {
    files: ['**/*.{js,mjs}'],
    languageOptions: { globals: { ...globals.node, jest: 'readonly' } },
  },
  {
    files: ['**/*.{ts,tsx}'],
    extends: [typescript.configs.recommendedTypeChecked],
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: __dirname } },
    rules: {
      '@typescript-eslint/consistent-type-imports': ['error', { disallowTypeAnnotations: false }],
      '@typescript-eslint/no-non-null-assertion': 'error',
      '@typescript-eslint/no-unused-vars': [
        'error',
        { argsIgnorePattern: '^_', ignoreRestSiblings: true },
      ],
      // Metro finds images, videos and fonts through `require`.
      '@typescript-eslint/no-require-imports': ['error', { allow: ['\\.(png|jpg|webp|mp4|ttf)$'] }],
      // One side of a platform pair often has nothing to await, yet must return a promise.
      '@typescript-eslint/require-await': 'off',
      // Without classes there is no `this` to lose.
      '@typescript-eslint/unbound-method': 'off',
    },
  },
  {
    files: ['**/*.tsx', 'src/**/*.ts'],
    plugins: { 'react-hooks': reactHooks },
    rules: { 'react-hooks/rules-of-hooks': 'error', 'react-hooks/exhaustive-deps': 'error' },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: tests,
    plugins: { house: { rules: { hermes, layers } }, 'import-x': importX },
    settings: {
      'import-x/extensions': ['.ts', '.tsx'],
      'import-x/resolver-next': [createTypeScriptImportResolver()],
    },
    rules: {
      'house/hermes': 'error',
      'house/layers': 'error',
      'import-x/no-cycle': [
        'error',
        { ignoreExternal: true, allowUnsafeDynamicCyclicDependency: true },
      ],
      '@typescript-eslint/no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: 'react-native',
              importNames: ['Text'],
              allowTypeImports: true,
              message: "Use '@/components/Text': it follows the app's fonts, theme and direction.",
            },
          ],
        },
      ],
    },
  },
  { files: ['**/*.tsx'], rules: { 'no-restricted-syntax': ['error', ...accessibilityProps] } },
  {
    files: ['src/components/{Text,Icon}.tsx'],
    rules: { '@typescript-eslint/no-restricted-imports': 'off' },
  },
  {
    files: tests,
    // Jest's matchers (`expect.any`, `expect.objectContaining`) are typed `any`.
    rules: { '@typescript-eslint/no-unsafe-assignment': 'off' },
  },
  prettier,
)

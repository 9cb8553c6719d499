module.exports = (api) => ({
  presets: ['babel-preset-expo'],
  plugins: [
    // Imports only the controls in use instead of the whole kit.
    api.env('production') && 'react-native-paper/babel',
    // Jest runs CommonJS, where `import()` has to become `require`.
    api.env('test') && '@babel/plugin-transform-dynamic-import',
  ].filter(Boolean),
})

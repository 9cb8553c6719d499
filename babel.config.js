module.exports = (api) => ({
  presets: ['babel-preset-expo'],
  // Jest runs CommonJS, where `import()` has to become `require`.
  plugins: api.env('test') ? ['@babel/plugin-transform-dynamic-import'] : [],
})

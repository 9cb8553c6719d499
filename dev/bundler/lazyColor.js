// The navigators import this library, but nothing that they render on phones uses it. As it loads, it
// computes all its conversions, which would delay the start.
module.exports = (value) => require('color')(value)

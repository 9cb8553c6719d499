// The navigators import this library, but nothing that they render on phones uses it. It computes all
// its conversions as it loads, which would take a twentieth of the start.
module.exports = (value) => require('color')(value)

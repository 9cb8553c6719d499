declare module '*.mp3' {
  const source: number
  export default source
}

// Expo types every variable of the environment as `any`, which would spread to all of `config`.
declare namespace NodeJS {
  interface ProcessEnv {
    [name: string]: string | undefined
  }
}

// Expo types every variable of the environment as `any`, which would spread to all of `config`.
declare namespace NodeJS {
  interface ProcessEnv {
    [name: `EXPO_PUBLIC_${string}`]: string | undefined
  }
}

export const isIOS: boolean = false
export const isAndroid: boolean = false
export const isWeb: boolean = true

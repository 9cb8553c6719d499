/** An app on a phone is not reloaded. */
export const askBeforeReload = () => () => {}

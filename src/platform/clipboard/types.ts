/** Resolves to whether the text reached the clipboard; never fails. */
export type CopyText = (text: string) => Promise<boolean>

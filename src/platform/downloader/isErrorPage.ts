/** Tells a gateway's page or an error report, both of which may come with status 200, from a file. */
export const isErrorPage = (contentType: string | null | undefined) =>
  /^(text\/html|application\/json)/i.test(contentType ?? '')

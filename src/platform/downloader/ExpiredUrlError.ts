/** The file was refused long after its URL had been requested, which says nothing against the file. */
export class ExpiredUrlError extends Error {}

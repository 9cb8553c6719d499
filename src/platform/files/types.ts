/**
 * The app's documents folder. Paths are relative to it, with "/" between names; ".." is rejected.
 */
export interface Files {
  /** Whether a file or a folder exists at the path. */
  exists(path: string): Promise<boolean>
  /** Creates the folder and its parents; an existing one is left as it is. */
  makeFolder(path: string): Promise<void>
  /** Fails when there is no such file. */
  readText(path: string): Promise<string>
  /**
   * Replaces the file, creating its folders when needed. If the app ends meanwhile, no part of the
   * text is left behind. The text must not be empty.
   */
  writeText(path: string, text: string): Promise<void>
  /** Moves a file, overwriting any file at `to` and creating its folders when needed. */
  move(from: string, to: string): Promise<void>
  /** Deletes a file, or a folder with all it holds; a missing one is not an error. */
  remove(path: string): Promise<void>
  /** A URL from which a player or an image can load the file. */
  playable(path: string): Promise<string>
  freeBytes(): Promise<number>
  /** Whether a write or a transfer has failed with this error for lack of space. */
  isFull(error: unknown): boolean
}

/** The app's documents folder. Paths are relative to it, with "/" between names; ".." is refused. */
export interface Files {
  /** Whether a file or a folder lies at the path. */
  exists(path: string): Promise<boolean>
  /** Makes the folder and those above it; one that exists is left as it is. */
  makeFolder(path: string): Promise<void>
  /** Fails when there is no such file. */
  readText(path: string): Promise<string>
  /** Replaces the file, making its folders when needed. */
  writeText(path: string, text: string): Promise<void>
  /** Moves a file over whatever file lies at `to`, making its folders when needed. */
  move(from: string, to: string): Promise<void>
  /** Deletes a file, or a folder with all it holds; a missing one is no failure. */
  remove(path: string): Promise<void>
  /** An address under which a player or an image can open the file. */
  playable(path: string): Promise<string>
  freeBytes(): Promise<number>
}

export interface FontFile {
  family: string
  /** The imported font file. */
  source: number
  /** What stands in for the font while it loads, and for scripts it lacks. */
  kind: 'sans-serif' | 'serif' | 'icons'
  weight?: '500' | '700'
}

export interface FontLoader {
  /** Resolves when text may be drawn. Never fails: the system's font then stands in. */
  load(files: FontFile[]): Promise<void>
  styleOf(file: FontFile): { fontFamily: string; fontWeight?: '400' | '500' | '700' }
}

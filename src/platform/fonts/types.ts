export interface FontFile {
  family: string
  /** The imported font file. */
  source: number
  /** The fallback while the font loads, and for scripts it lacks. */
  kind: 'sans-serif' | 'serif' | 'icons'
  weight?: '500' | '700'
}

export interface FontLoader {
  /** Resolves when text can be rendered. Never rejects: the system font is the fallback. */
  load(files: FontFile[]): Promise<void>
  styleOf(file: FontFile): { fontFamily: string; fontWeight?: '400' | '500' | '700' }
}

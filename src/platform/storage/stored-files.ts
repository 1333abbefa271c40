/**
 * Large things that the device keeps: downloaded photographs, playlists. A "/" in a name makes folders. An empty
 * file counts as none: that is what an interrupted download leaves behind.
 */
export interface DeviceFiles {
  /** None when there is no such file. */
  details(name: string): Promise<FileDetails | null>
  /** The bytes from one position up to another: the whole file when none is given. */
  readBytes(name: string, from?: number, to?: number): Promise<Uint8Array<ArrayBuffer>>
  readText(name: string): Promise<string>
  write(name: string, content: string | Uint8Array<ArrayBuffer>): Promise<void>
  openWriter(name: string): Promise<FileWriter>
  delete(name: string): Promise<void>
}

interface FileDetails {
  readonly length: number
  readonly modified: Date
}

/** Writes a file piece by piece. Until it is finished, an older file of that name stays as it is. */
export interface FileWriter {
  write(piece: Uint8Array<ArrayBuffer>): Promise<void>
  finish(): Promise<void>
  abandon(): Promise<void>
}

/**
 * Large files on this device, such as downloaded photographs and playlists. A "/" in a name makes folders. An empty
 * file counts as missing, because interrupted downloads leave one behind.
 */
export interface DeviceFiles {
  /** Null when the file does not exist. */
  details(name: string): Promise<FileDetails | null>
  /** The bytes from `from` up to, but not including, `to`. By default the whole file. */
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

/** Writes a file piece by piece. An older file of that name stays until `finish` is called. */
export interface FileWriter {
  write(piece: Uint8Array<ArrayBuffer>): Promise<void>
  finish(): Promise<void>
  abandon(): Promise<void>
}

/** Something that leaves the application: a document, a picture, a table. */
export interface NamedFile {
  readonly name: string
  /** "application/pdf" */
  readonly type: string
  readonly bytes: Uint8Array<ArrayBuffer>
}

export const asFile = ({ name, type, bytes }: NamedFile) => new File([bytes], name, { type })

/** A file name made from what somebody typed. What file systems refuse becomes "_"; a name is never empty. */
export function safeFileName(text: string): string {
  const name = text
    .normalize()
    // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what must go.
    .replace(/[\u0000-\u001f\u007f-\u009f\u2028-\u202e\u2066-\u2069<>:"/\\|?*]/g, '_')
    .trim()
    .replace(/^\.+|\.+$/g, '_')
  return [...name].slice(0, 100).join('') || 'Orvane'
}

/** Puts the file where the browser keeps downloads. Call it while the page is in front. */
export function saveFile(file: NamedFile): void {
  const address = URL.createObjectURL(asFile(file))
  const link = document.createElement('a')
  link.href = address
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(address), 60_000) // the browser may still be reading
}

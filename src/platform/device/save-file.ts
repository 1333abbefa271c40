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

interface FilePickers {
  readonly showSaveFilePicker?: (options: { readonly suggestedName: string }) => Promise<FileSystemFileHandle>
}

/**
 * Lets the user choose the folder, where the browser can. False when they turned back, which a plain download never
 * tells. Call it within their tap.
 */
export async function saveFileAs(file: NamedFile): Promise<boolean> {
  const { showSaveFilePicker } = window as FilePickers
  if (!showSaveFilePicker) {
    saveFile(file)
    return true
  }
  try {
    const handle = await showSaveFilePicker({ suggestedName: file.name })
    const target = await handle.createWritable()
    await target.write(file.bytes)
    await target.close()
    return true
  } catch (error) {
    if ((error as Error).name === 'AbortError') return false
    throw error
  }
}

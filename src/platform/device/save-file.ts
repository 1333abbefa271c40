/** A file that is saved, shared or printed, such as a document or a picture. */
export interface NamedFile {
  readonly name: string
  /** "application/pdf" */
  readonly type: string
  readonly bytes: Uint8Array<ArrayBuffer>
}

export const asFile = ({ name, type, bytes }: NamedFile) => new File([bytes], name, { type })

/** Makes a file name from user input. Characters that file systems refuse become "_". The name is never empty. */
export function safeFileName(text: string): string {
  const name = text
    .normalize()
    // biome-ignore lint/suspicious/noControlCharactersInRegex: control characters are among those to replace.
    .replace(/[\u0000-\u001f\u007f-\u009f\u2028-\u202e\u2066-\u2069<>:"/\\|?*]/g, '_')
    .trim()
    .replace(/^\.+|\.+$/g, '_')
  return [...name].slice(0, 100).join('') || 'Orvane'
}

/** Saves the file in the browser's download folder. Must be called while the page is visible. */
export function saveFile(file: NamedFile): void {
  const address = URL.createObjectURL(asFile(file))
  const link = document.createElement('a')
  link.href = address
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(address), 60_000) // the browser may still be reading it
}

interface FilePickers {
  readonly showSaveFilePicker?: (options: { readonly suggestedName: string }) => Promise<FileSystemFileHandle>
}

/**
 * Lets the user choose the folder, if the browser supports that, else saves it as a download. Returns false when the
 * user cancels; a download never reports that. Must be called while a tap is handled.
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

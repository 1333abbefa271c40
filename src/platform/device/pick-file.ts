export interface PickedFile {
  readonly name: string
  readonly bytes: Uint8Array
}

/** Asks for one file with one of these extensions. Null when the user thinks better of it. */
export function pickFile(extensions: readonly string[]): Promise<PickedFile | null> {
  return new Promise((resolve, reject) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = extensions.map((extension) => `.${extension}`).join()
    input.addEventListener('cancel', () => resolve(null))
    input.addEventListener('change', () => {
      const file = input.files?.[0]
      if (!file) return resolve(null)
      file
        .arrayBuffer()
        .then((content) => resolve({ name: file.name, bytes: new Uint8Array(content) }), reject)
    })
    input.click()
  })
}

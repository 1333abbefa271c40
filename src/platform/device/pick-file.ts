interface PickedFile {
  readonly name: string
  readonly bytes: Uint8Array<ArrayBuffer>
}

/** Asks for one file with one of these extensions. Null when the user cancels. */
export async function pickFile(extensions: readonly string[]): Promise<PickedFile | null> {
  const file = await ask({ accept: extensions.map((extension) => `.${extension}`).join() })
  return file && { name: file.name, bytes: new Uint8Array(await file.arrayBuffer()) }
}

export type PictureSource = 'camera' | 'gallery'

/** Asks for a photograph. Phones open the camera for 'camera'; browsers without one ask for a file. */
export function pickPictureFile(source: PictureSource): Promise<File | null> {
  return ask({ accept: 'image/*', ...(source === 'camera' && { capture: 'environment' }) })
}

/** Keeps a reference to the input. Without it, a phone that needs memory for the camera may discard the input. */
let openInput: HTMLInputElement | null = null

function ask(attributes: { readonly accept: string; readonly capture?: string }): Promise<File | null> {
  return new Promise((resolve) => {
    const input = document.createElement('input')
    openInput = input
    const answer = (file: File | null) => {
      if (openInput === input) openInput = null
      resolve(file)
    }
    input.type = 'file'
    for (const [name, value] of Object.entries(attributes)) input.setAttribute(name, value)
    input.addEventListener('cancel', () => answer(null))
    input.addEventListener('change', () => answer(input.files?.[0] ?? null))
    input.click()
  })
}

interface PickedFile {
  readonly name: string
  readonly bytes: Uint8Array<ArrayBuffer>
}

/** Asks for one file with one of these extensions. Null when the user thinks better of it. */
export async function pickFile(extensions: readonly string[]): Promise<PickedFile | null> {
  const file = await ask({ accept: extensions.map((extension) => `.${extension}`).join() })
  return file && { name: file.name, bytes: new Uint8Array(await file.arrayBuffer()) }
}

export type PictureSource = 'camera' | 'gallery'

/** Asks for a photograph. A phone opens its camera; where there is none, the browser asks for a file. */
export function pickPictureFile(source: PictureSource): Promise<File | null> {
  return ask({ accept: 'image/*', ...(source === 'camera' && { capture: 'environment' }) })
}

/** Somebody must hold it: a phone that needs memory for its camera throws away what nobody does. */
let asked: HTMLInputElement | null = null

function ask(attributes: { readonly accept: string; readonly capture?: string }): Promise<File | null> {
  return new Promise((resolve) => {
    const input = document.createElement('input')
    asked = input
    const answer = (file: File | null) => {
      if (asked === input) asked = null
      resolve(file)
    }
    input.type = 'file'
    for (const [name, value] of Object.entries(attributes)) input.setAttribute(name, value)
    input.addEventListener('cancel', () => answer(null))
    input.addEventListener('change', () => answer(input.files?.[0] ?? null))
    input.click()
  })
}

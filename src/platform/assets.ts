const load = (path: string, options?: RequestInit) => fetch(assetAddress(path), options)

/** Servers of single-page applications answer unknown paths with the page itself. */
export function isFileResponse(answer: Response): boolean {
  return answer.ok && !(answer.headers.get('content-type') ?? '').includes('text/html')
}

/** Reads a text file that is delivered with the application. Throws when it does not exist. */
export async function readAssetText(path: string): Promise<string> {
  const answer = await load(path)
  if (!isFileResponse(answer)) throw new Error(`${path} is not there.`)
  return answer.text()
}

/** Reads a picture that is delivered with the application. Throws when it does not exist. */
export async function readAssetPicture(path: string): Promise<Blob> {
  const answer = await load(path)
  if (!isFileResponse(answer)) throw new Error(`${path} is not there.`)
  return answer.blob()
}

export async function assetExists(path: string): Promise<boolean> {
  try {
    return isFileResponse(await load(path, { method: 'HEAD' }))
  } catch {
    return false
  }
}

export function assetAddress(path: string): string {
  return `${import.meta.env.BASE_URL}${path}`
}

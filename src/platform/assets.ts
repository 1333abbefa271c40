const load = (path: string, options?: RequestInit) => fetch(assetAddress(path), options)

/** A single-page server answers unknown paths with the page itself. */
export function isThere(answer: Response): boolean {
  return answer.ok && !(answer.headers.get('content-type') ?? '').includes('text/html')
}

/** A text file that is delivered with the application. Fails when there is none. */
export async function readAssetText(path: string): Promise<string> {
  const answer = await load(path)
  if (!isThere(answer)) throw new Error(`${path} is not there.`)
  return answer.text()
}

/** A picture that is delivered with the application. */
export async function readAssetPicture(path: string): Promise<Blob> {
  const answer = await load(path)
  if (!isThere(answer)) throw new Error(`${path} is not there.`)
  return answer.blob()
}

export async function assetExists(path: string): Promise<boolean> {
  try {
    return isThere(await load(path, { method: 'HEAD' }))
  } catch {
    return false
  }
}

export function assetAddress(path: string): string {
  return `${import.meta.env.BASE_URL}${path}`
}

/** A text file that is delivered with the application. Fails when there is none. */
export async function readAssetText(path: string): Promise<string> {
  const answer = await fetch(`${import.meta.env.BASE_URL}${path}`)
  const type = answer.headers.get('content-type') ?? ''
  // A single-page server answers unknown paths with the page itself.
  if (!answer.ok || type.includes('text/html')) throw new Error(`${path} is not there.`)
  return answer.text()
}

export function assetAddress(path: string): string {
  return `${import.meta.env.BASE_URL}${path}`
}

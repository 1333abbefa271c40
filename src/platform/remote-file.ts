/**
 * Downloads a file from another host. Null when that host does not allow pages to read it. Throws when it cannot be
 * reached.
 */
export async function downloadFile(address: string): Promise<Blob | null> {
  const answer = await fetch(address).catch(async () => {
    await fetch(address, { mode: 'no-cors' }) // succeeds whenever the host can be reached
    return null
  })
  if (answer && !answer.ok) throw new Error(`${answer.status} ${answer.statusText}`)
  return answer?.blob() ?? null
}

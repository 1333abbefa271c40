/** A file of another host, or null when that host hands it to no page. Fails when it cannot be reached. */
export async function downloadFile(address: string): Promise<Blob | null> {
  const answer = await fetch(address).catch(async () => {
    await fetch(address, { mode: 'no-cors' }) // answers in any case, as long as there is a host
    return null
  })
  if (answer && !answer.ok) throw new Error(`${answer.status} ${answer.statusText}`)
  return answer?.blob() ?? null
}

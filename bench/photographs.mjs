/** Measures the first pattern, and the next one after a change of size or colours. */
export async function photographToBeads({ openPage, inPage }) {
  const page = await openPage()
  const [first, next] = await inPage(page, 'timePhotograph')
  return `${(first / 1000).toFixed(2)} s, another size ${(next / 1000).toFixed(2)} s`
}

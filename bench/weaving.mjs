/**
 * Runs `wordChartTimes` in the page and names its two results by position.
 */
export const wordChartTime = async ({ openPage, inPage }) => {
  const [rows, beads] = await inPage(await openPage(), 'wordChartTimes')
  return `${rows} ms, bead by bead ${beads} ms`
}

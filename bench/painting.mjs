/** Frames per second while painting one bead per frame, while panning and while pinching. */
export const paintingSpeed =
  (design) =>
  async ({ openPage, inPage }) => {
    const page = await openPage()
    const rates = []
    for (const way of ['paint', 'pan', 'pinch', 'plain']) {
      rates.push(await inPage(page, 'framesPainted', design, way))
    }
    const [paint, pan, pinch, plain] = rates.map((rate) => (rate < 10 ? rate.toFixed(1) : Math.round(rate)))
    return `${paint}, ${pan}, ${pinch} (each bead drawn anew: ${plain})`
  }

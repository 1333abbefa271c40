/** Behind every piece, on the screen and in pictures: greys from above to below. */
export const backdrop = { above: '#cfcfd2', below: '#ededee' }

/** The background of every piece, on the screen and in pictures: a gradient from top to bottom. */
export const backdrop = { above: '#cfcfd2', below: '#ededee' }

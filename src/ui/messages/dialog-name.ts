/** Names a dialog that has no title of its own, for people who hear it. Goes to its paper. */
export const dialogNamed = (name: string) => ({ 'aria-label': name, 'aria-labelledby': undefined })

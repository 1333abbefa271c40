/**
 * Attributes of a button while its action is running. It looks disabled and is announced as such, but keeps the focus.
 * A truly disabled button would lose it, and keyboard users would start again at the top of the dialog.
 */
export const whileBusy = (isBusy: boolean) => ({ 'aria-disabled': isBusy || undefined })

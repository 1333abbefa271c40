/**
 * For a button whose work goes on: it looks asleep, and whoever presses it hears so, but it keeps the focus. A disabled
 * one would lose it, and a person without a mouse would begin again at the frame of the dialog.
 */
export const whileBusy = (isBusy: boolean) => ({ 'aria-disabled': isBusy || undefined })

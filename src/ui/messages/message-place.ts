/** Bars with tools or buttons carry this attribute: messages stand above them, or beside those that are upright. */
export const clearOfMessages = { 'data-clear-of-messages': '' }

const bars = '[data-clear-of-messages], .MuiDialogActions-root, .MuiBottomNavigation-root'
const dialogs = '.MuiDialog-root, .MuiDrawer-modal'
const gap = 8

/** A message of three lines fits below a dialog that leaves so much. */
const enoughBelow = 100

/** Where messages cover nothing that the user may need now, as distances from the edges of the window. */
export function roomForMessages() {
  const { innerWidth, innerHeight } = window
  const scope = [...document.querySelectorAll(dialogs)].at(-1) ?? document
  let [left, right, floor] = [0, innerWidth, innerHeight]
  const dialog = scope.querySelector('.MuiDialog-paper')?.getBoundingClientRect()
  const isDialogAbove = dialog !== undefined && innerHeight - dialog.bottom >= enoughBelow
  for (const bar of isDialogAbove ? [] : scope.querySelectorAll(bars)) {
    const edge = bar.getBoundingClientRect()
    // Nobody taps what waits beyond the edge of the page.
    if (edge.width === 0 || edge.height === 0 || bar.closest('[inert]')) continue
    if (edge.width >= edge.height) {
      if (edge.top > innerHeight / 2) floor = Math.min(floor, edge.top)
    } else if (edge.left + edge.right > innerWidth) right = Math.min(right, edge.left)
    else left = Math.max(left, edge.right)
  }
  return {
    left: `${left + gap}px`,
    right: `${innerWidth - right + gap}px`,
    bottom: `max(${innerHeight - floor + gap}px, env(safe-area-inset-bottom))`,
  }
}

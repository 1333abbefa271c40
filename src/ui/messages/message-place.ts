/**
 * An attribute for bars with tools or buttons. Messages are placed above a horizontal bar and beside a vertical one.
 */
export const clearOfMessages = { 'data-clear-of-messages': '' }

const bars = '[data-clear-of-messages], .MuiDialogActions-root, .MuiBottomNavigation-root'
const dialogs = '.MuiDialog-root, .MuiDrawer-modal'
const gap = 8

/** In pixels: with this much space below a dialog, a message of three lines fits there. */
const leastSpaceBelow = 100

/** The position of messages, as distances from the edges of the window. They cover no controls that are in use. */
export function messagePosition() {
  const { innerWidth, innerHeight } = window
  const scope = [...document.querySelectorAll(dialogs)].at(-1) ?? document
  let [left, right, lowest] = [0, innerWidth, innerHeight]
  const dialog = scope.querySelector('.MuiDialog-paper')?.getBoundingClientRect()
  const isDialogAbove = dialog !== undefined && innerHeight - dialog.bottom >= leastSpaceBelow
  for (const bar of isDialogAbove ? [] : scope.querySelectorAll(bars)) {
    const edge = bar.getBoundingClientRect()
    // Bars that are not visible or cannot be used may be covered.
    if (edge.width === 0 || edge.height === 0 || bar.closest('[inert]')) continue
    if (edge.width >= edge.height) {
      if (edge.top > innerHeight / 2) lowest = Math.min(lowest, edge.top)
    } else if (edge.left + edge.right > innerWidth) right = Math.min(right, edge.left)
    else left = Math.max(left, edge.right)
  }
  return {
    left: `${left + gap}px`,
    right: `${innerWidth - right + gap}px`,
    bottom: `max(${innerHeight - lowest + gap}px, env(safe-area-inset-bottom))`,
  }
}

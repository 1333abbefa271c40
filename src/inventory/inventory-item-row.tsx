/*
 * Draws one card of the inventory and turns its buttons into changes of the stock. The card holds
 * no state: it shows what `item` says and names the bead to the store by its id. Steps of one gram
 * go to the store at once, reset and delete ask first, and the other buttons open dialogs whose
 * code is loaded on demand. Because of `memo`, a card is drawn again only when `item` is another
 * object, so an item must be replaced and never changed in place.
 */
import Add from '@mui/icons-material/Add'
import Delete from '@mui/icons-material/DeleteOutlined'
import Refresh from '@mui/icons-material/Refresh'
import Remove from '@mui/icons-material/Remove'
import Science from '@mui/icons-material/ScienceOutlined'
import { type CSSProperties, memo } from 'react'
import { gramsFromBeadCount } from '../colour/beads-per-gram'
import { Press } from '../ui/controls/press'
import { confirm } from '../ui/messages/confirm'
import { oneDialogAtATime } from '../ui/messages/dialogs'
import { BeadPicture } from './bead-picture'
import { HoldPress } from './hold-press'
import type { InventoryItem } from './inventory-item'
import styles from './inventory-item-row.module.css'
import { addGrams, removeItem, setBeadCount } from './inventory-store'
import { TubeFillGauge } from './stock-tube-gauge'

/** Each colour is dark enough to be legible on white. */
const tint = (colour: string) => ({ '--tint': colour }) as CSSProperties
/**
 * Made once for the module, so each render of each card passes on the same style objects.
 */
const tints = {
  reset: tint('#946200'),
  delete: tint('#b3534f'),
  estimate: tint('#1565c0'),
  less: tint('#b45300'),
  more: tint('#2e7d32'),
}

/** Beads of one colour: their picture, their number and the buttons to change it. */
export const InventoryItemRow = memo(function InventoryItemRow({ item }: { readonly item: InventoryItem }) {
  // `code` may be null, which is why the group's label is joined from the parts that exist:
  // "DB0010 Black" with a code, just "Black" without.
  const { id, code, name, brand, totalBeadCount, size } = item
  // The stock is a count of beads, and grams are derived from it for display. The gauge gets the
  // exact value, while the text is rounded to one decimal: 1.26 is shown as 1.3g.
  const grams = gramsFromBeadCount(totalBeadCount, size)
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset does not fit into the grid layout.
    <div role="group" aria-label={[code, name].filter(Boolean).join(' ')} className={styles.card}>
      <Press className={styles.heap} aria-label={`Show ${name}`} onClick={() => openBeadDetail(item)}>
        <BeadPicture item={item} />
      </Press>
      <div className={styles.words}>
        {code && <div className={styles.code}>{code}</div>}
        <div className={styles.name}>{name}</div>
        <div className={styles.brand}>{brand}</div>
      </div>
      <TubeFillGauge item={item} grams={grams} />
      <div className={styles.actions}>
        <Press
          className={styles.tinted}
          style={tints.reset}
          aria-label="Reset"
          hint="Reset"
          onClick={() => askToReset(item)}
        >
          <Refresh />
        </Press>
        <Press
          className={styles.tinted}
          style={tints.delete}
          aria-label="Delete"
          hint="Delete"
          onClick={() => askToDelete(item)}
        >
          <Delete />
        </Press>
        <span className={styles.gap} />
        <Press
          className={styles.tinted}
          style={tints.estimate}
          aria-label="Open Visual Estimator"
          hint="Open Visual Estimator"
          onClick={() => openAddStock(item)}
        >
          <Science />
        </Press>
        <span className={styles.stepper}>
          <HoldPress
            className={styles.tinted}
            style={tints.less}
            aria-label="−1g"
            onClick={() => void addGrams(id, -1)}
            onHold={() => openRemoveStock(item)}
          >
            <Remove />
          </HoldPress>
          <span className={styles.grams} dir="ltr">
            {grams.toFixed(1)}g
          </span>
          <HoldPress
            className={styles.tinted}
            style={tints.more}
            aria-label="+1g"
            onClick={() => void addGrams(id, 1)}
            onHold={() => openAddStock(item)}
          >
            <Add />
          </HoldPress>
        </span>
      </div>
    </div>
  )
})

/**
 * Only the id and a fixed 0 are used after the question, so an item that changed while the dialog
 * was open is not overwritten with the old copy. A refusal leaves the store untouched.
 */
async function askToReset({ id, name }: InventoryItem): Promise<void> {
  const agreed = await confirm({
    title: 'Reset Stock?',
    text: `Are you sure you want to reset ${name} to 0g?`,
    action: 'Reset',
    danger: true,
  })
  if (agreed) await setBeadCount(id, 0)
}

/**
 * Asks like `askToReset`, but the item itself goes, whereas a reset only sets its count to 0.
 */
async function askToDelete({ id, name }: InventoryItem): Promise<void> {
  const agreed = await confirm({
    title: 'Delete Bead?',
    text: `Are you sure you want to delete ${name}?`,
    action: 'Delete',
    danger: true,
  })
  if (agreed) await removeItem(id)
}

/**
 * Serves both the flask button and a long press on the plus button. It is wrapped here, outside
 * the component, so that all cards call the same guarded function. The module is fetched at the
 * first use, and later calls get the one already loaded.
 */
const openAddStock = oneDialogAtATime(async (item: InventoryItem) => {
  const { showAddStock } = await import('./add-stock-dialog')
  await showAddStock(item)
})

/**
 * Reached by holding or right-clicking the minus button, since a short press there takes off one
 * gram without a dialog.
 */
const openRemoveStock = oneDialogAtATime(async (item: InventoryItem) => {
  const { showRemoveStock } = await import('./remove-stock-dialog')
  await showRemoveStock(item)
})

/**
 * Receives the item as it was drawn when the picture was tapped, not just its id.
 */
const openBeadDetail = oneDialogAtATime(async (item: InventoryItem) => {
  const { showBeadDetail } = await import('./bead-detail-dialog')
  await showBeadDetail(item)
})

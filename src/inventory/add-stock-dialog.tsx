/*
 * Asks how many beads to add to an existing inventory item and stores them as one new lot. The
 * entry lives in the dialog, and the amount is worked out from it on each render, so the button
 * and the stored lot use the same numbers.
 */
import { Button } from '@mui/material'
import { DialogFrame } from '../ui/messages/dialog-frame'
import { openDialog } from '../ui/messages/dialogs'
import { type InventoryItem, newLot } from './inventory-item'
import { addLot } from './inventory-store'
import { enteredAmount, StockEntryFields, useStockEntry } from './stock-entry'

/** Lets the user add beads to their stock. */
export async function showAddStock(item: InventoryItem): Promise<void> {
  await openDialog((close) => <AddStockDialog item={item} onClose={() => close()} />)
}

function AddStockDialog({ item, onClose }: { readonly item: InventoryItem; readonly onClose: () => void }) {
  const [entry, setEntry] = useStockEntry('estimator')
  const { beads, grams, container } = enteredAmount(entry, item.size)
  // The button is disabled at zero beads, so no empty lot gets here. The dialog closes without
  // waiting for the store.
  const add = () => {
    void addLot(item.id, newLot(container, grams, beads))
    onClose()
  }
  return (
    <DialogFrame
      title={`Add Stock: ${item.code || item.name}`}
      width={560}
      onClose={onClose}
      actions={
        <Button variant="contained" disabled={beads <= 0} onClick={add}>
          Add Stock
        </Button>
      }
    >
      <StockEntryFields
        tabs={['estimator', 'manual']}
        entry={entry}
        onChanged={setEntry}
        size={item.size}
        bead={item}
      />
    </DialogFrame>
  )
}

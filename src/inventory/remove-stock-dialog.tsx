/*
 * Opens a dialog in which the user picks a weight or a number of beads to take out of the stock.
 * The picked amount is converted to beads for the item's size at each rendering. `takeBeads` then
 * compares it with the stored count, which may differ from the one shown.
 */
import { Button, Typography } from '@mui/material'
import { useState } from 'react'
import { DialogFrame } from '../ui/messages/dialog-frame'
import { openDialog } from '../ui/messages/dialogs'
import { showErrorMessage } from '../ui/messages/messages'
import { AmountPicker } from './amount-picker'
import type { InventoryItem } from './inventory-item'
import { takeBeads } from './inventory-store'
import { type TypedAmount, typedAmount } from './stock-amounts'

/** Lets the user subtract used beads from their stock. */
export async function showRemoveStock(item: InventoryItem): Promise<void> {
  await openDialog((close) => <RemoveStockDialog item={item} onClose={() => close()} />)
}

function RemoveStockDialog({
  item,
  onClose,
}: {
  readonly item: InventoryItem
  readonly onClose: () => void
}) {
  const [amount, setAmount] = useState<TypedAmount>({ value: 1, unit: 'grams' })
  // An amount of 0 gives no beads and disables the button.
  const { beads } = typedAmount(amount, item.size)
  const remove = async () => {
    // After a refusal the dialog stays open, so that a smaller amount can be picked.
    if (await takeBeads(item.id, beads)) onClose()
    else showErrorMessage('Cannot remove more beads than available.')
  }
  return (
    <DialogFrame
      title={`Remove Stock: ${item.name}`}
      onClose={onClose}
      actions={
        <Button variant="contained" disabled={beads <= 0} onClick={remove}>
          Remove
        </Button>
      }
    >
      <Typography>Current Total: {item.totalBeadCount} beads</Typography>
      <AmountPicker amount={amount} maxBeads={1000} onChanged={setAmount} />
    </DialogFrame>
  )
}

/*
 * Offers a button that asks for consent, stores the given beads one after another in the inventory
 * and reports how many were added. The parent owns the beads and hears through onAdded that the
 * run is over, even if some were not added.
 */
import Inventory from '@mui/icons-material/Inventory2Outlined'
import { Button } from '@mui/material'
import type { PickerBead } from '../colour/colour-sources'
import { confirm } from '../ui/messages/confirm'
import { showErrorMessage, showSuccessToast } from '../ui/messages/messages'

interface AddToInventoryButtonProps {
  readonly brand: string
  readonly beads: readonly PickerBead[]
  readonly onAdded: () => void
}

/** Adds the ticked beads to the user's inventory. */
export function AddToInventoryButton({ brand, beads, onAdded }: AddToInventoryButtonProps) {
  const add = async () => {
    if (await addToInventory(beads, brand)) onAdded()
  }
  return (
    <Button startIcon={<Inventory />} disabled={beads.length === 0} onClick={add}>
      {beads.length > 0 ? `+ Inventory (${beads.length})` : '+ Inventory'}
    </Button>
  )
}

async function addToInventory(beads: readonly PickerBead[], brand: string): Promise<boolean> {
  const agreed = await confirm({
    title: 'Add to Inventory',
    text: `Add ${beads.length} ${beads.length > 1 ? 'colors' : 'color'} to your inventory?`,
    action: 'Yes, Add',
  })
  if (!agreed) return false
  // The import waits for consent, so drawing the button does not need the store.
  const { addItem } = await import('../inventory/inventory-store')
  let added = 0
  for (const { code, name, colour } of beads) {
    const item = { brand, code, name, colorValue: colour, size: '11/0', totalBeadCount: 0 }
    if (await addItem(item)) added += 1
  }
  const result = `Added ${added} ${added > 1 ? 'beads' : 'bead'} to inventory`
  // If 2 of 3 beads were added, the error message says "Added 2 beads to inventory".
  if (added === beads.length) showSuccessToast(result)
  else showErrorMessage(result)
  // True means that the user agreed, not that every bead was added.
  return true
}

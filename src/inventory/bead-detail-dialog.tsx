/*
 * Opens a card for one inventory item, with a large picture, its names and three facts about the
 * stock. All of it is derived from the item passed in, and the dialog changes nothing.
 */
import Business from '@mui/icons-material/Business'
import Close from '@mui/icons-material/Close'
import Grain from '@mui/icons-material/Grain'
import Scale from '@mui/icons-material/ScaleOutlined'
import Straighten from '@mui/icons-material/Straighten'
import { type CSSProperties, useId } from 'react'
import { cssColour } from '../basics/argb'
import { gramsFromBeadCount } from '../colour/beads-per-gram'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'
import styles from './bead-detail-dialog.module.css'
import { BeadPicture } from './bead-picture'
import type { InventoryItem } from './inventory-item'

/** Shows beads of one colour with a large picture. */
export async function showBeadDetail(item: InventoryItem): Promise<void> {
  // The promise lasts as long as the dialog is open, and no answer is handed back.
  await openDialog((close) => <BeadDetailDialog item={item} onClose={() => close()} />)
}

function BeadDetailDialog({ item, onClose }: { readonly item: InventoryItem; readonly onClose: () => void }) {
  // Links the dialog to its heading, so that it is announced by the bead's name.
  const id = useId()
  const { code, name, brand, size, totalBeadCount, colorValue } = item
  // The weight is computed from the bead count and the size, not read from the item's lots. It is
  // shown with one decimal, so 12.34 becomes "12.3g".
  const grams = gramsFromBeadCount(totalBeadCount, size)
  // The labels double as React keys, so they must stay distinct. Each tint reaches the stylesheet
  // as the custom property `--tint`.
  const facts = [
    { label: 'Stock', value: `${grams.toFixed(1)}g`, icon: <Scale />, tint: '#2e7d32' },
    { label: 'Beads', value: `~${totalBeadCount}`, icon: <Grain />, tint: '#1565c0' },
    { label: 'Size', value: size, icon: <Straighten />, tint: '#7b1fa2' },
  ]
  return (
    <Dialog onClose={onClose} aria-labelledby={id} slotProps={{ paper: { sx: paperStyles(colorValue) } }}>
      <div className={styles.card}>
        <div className={styles.picture}>
          <BeadPicture item={item} width={200} />
          <Press className={styles.close} aria-label={translateKey('app.close')} onClick={onClose}>
            <Close />
          </Press>
        </div>
        <div className={styles.words}>
          {code && <div className={styles.code}>{code}</div>}
          <h2 id={id} className={styles.name}>
            {name}
          </h2>
          <div className={styles.brand}>
            <Business fontSize="small" />
            {brand}
          </div>
          <dl className={styles.facts}>
            {facts.map(({ label, value, icon, tint }) => (
              <div key={label} className={styles.fact} style={{ '--tint': tint } as CSSProperties}>
                {icon}
                <dd>{value}</dd>
                <dt>{label}</dt>
              </div>
            ))}
          </dl>
        </div>
      </div>
    </Dialog>
  )
}

/**
 * A function, because the glow around the card takes the bead's own colour. Screens up to 500
 * pixels high get a wider and taller card.
 */
const paperStyles = (colour: number) => ({
  width: '85vw',
  maxWidth: 400,
  maxHeight: '80dvh',
  borderRadius: '24px',
  boxShadow: `0 0 32px ${cssColour(colour)}`,
  '@media (max-height: 500px)': { maxWidth: 620, maxHeight: '90dvh' },
})

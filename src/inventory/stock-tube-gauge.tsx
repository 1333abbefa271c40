/*
 * Draws a weight of beads as one full tube with a multiplier, left out when no tube is full, and a
 * last tube filled to its level. `tubesOf` splits the weight, and both tubes share one heap style.
 */
import { beadHeapStyle } from './bead-heap-style'
import type { InventoryItem } from './inventory-item'
import styles from './stock-tube-gauge.module.css'
import { tubesOf } from './stock-tubes'

interface TubeFillGaugeProps {
  readonly item: InventoryItem
  readonly grams: number
}

/** Shows the stock as tubes that hold 5 g each. */
export function TubeFillGauge({ item, grams }: TubeFillGaugeProps) {
  // 7 g give 1 and 0.4, so the last tube is drawn 40% full.
  const { full, last } = tubesOf(grams)
  const heap = beadHeapStyle(item, 40)
  return (
    <div className={styles.gauge} aria-hidden>
      {full > 0 && (
        <span className={styles.fullTubes}>
          <span className={styles.tube}>
            <span className={styles.beads} style={{ ...heap, height: '100%' }} />
          </span>
          <span className={styles.count}>x{full}</span>
        </span>
      )}
      <span className={styles.tube}>
        <span className={styles.beads} style={{ ...heap, height: `${last * 100}%` }} />
      </span>
    </div>
  )
}

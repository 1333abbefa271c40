/*
 * Draws the row of tabs that chooses where the picker's beads come from. The parent owns the
 * chosen source: clicks and arrow keys only report a new one through onChanged.
 */
import { type KeyboardEvent, memo, useSyncExternalStore } from 'react'
import { type PickerSource, pickerSources } from '../colour/colour-sources'
import { assetAddress } from '../platform/assets'
import { watchSignedInUser } from '../platform/cloud/session'
import { partnerBrandVisible } from '../services/feature-switches'
import { Press } from '../ui/controls/press'
import styles from './picker-tabs.module.css'

/**
 * Built once when the module loads. ComingSoonBrand can be used above its declaration because
 * function declarations are hoisted.
 */
const labels = {
  personal: 'Personal',
  miyuki: 'Miyuki',
  corvel: <img src={assetAddress('assets/corvel_logo.png')} alt="Corvel" height={28} />,
  toho: <ComingSoonBrand name="Toho" />,
  preciosa: <ComingSoonBrand name="Preciosa" />,
  custom: 'Custom',
}

/** The tab of a brand that offers only its first beads so far. */
function ComingSoonBrand({ name }: { readonly name: string }) {
  return (
    <span>
      {name}
      <span className={styles.soon}>Coming soon</span>
    </span>
  )
}

interface PickerTabsProps {
  readonly source: PickerSource
  readonly onChanged: (source: PickerSource) => void
}

export const PickerTabs = memo(function PickerTabs({ source, onChanged }: PickerTabsProps) {
  // Reads the switch again whenever the signed-in user changes, so the partner's tab can appear or
  // vanish while the picker is open.
  const showsPartner = useSyncExternalStore(watchSignedInUser, partnerBrandVisible)
  const tabs = pickerSources.filter((tab) => tab !== 'corvel' || showsPartner)
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const step = { ArrowLeft: -1, ArrowRight: 1 }[event.key]
    // Other keys give no step, and a step past either end gives no tab, so the selection does not
    // wrap around.
    const next = step && tabs[tabs.indexOf(source) + step]
    if (!next) return
    event.preventDefault()
    onChanged(next)
    ;(event.currentTarget.children[tabs.indexOf(next)] as HTMLElement).focus()
  }
  // Only the selected tab is in the Tab order. The key handler finds a button by its index in
  // tabs, so the row must hold no other children.
  return (
    <div role="tablist" className={styles.tabs} onKeyDown={onKeyDown}>
      {tabs.map((tab) => (
        <Press
          key={tab}
          role="tab"
          aria-selected={tab === source}
          tabIndex={tab === source ? 0 : -1}
          onClick={() => tab !== source && onChanged(tab)}
          className={styles.tab}
        >
          {labels[tab]}
        </Press>
      ))}
    </div>
  )
})

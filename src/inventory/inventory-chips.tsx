/*
 * Draws the chips around the list of beads: sort order, brand counts and colour families. None of
 * them holds state: the parent passes the current choice in and hears of taps through `onTap`,
 * while the brand chip is a plain label. Colours that depend on data reach the stylesheet as
 * custom properties.
 */
import ArrowDownward from '@mui/icons-material/ArrowDownward'
import ArrowUpward from '@mui/icons-material/ArrowUpward'
import Brightness from '@mui/icons-material/Brightness6'
import Business from '@mui/icons-material/Business'
import Inventory from '@mui/icons-material/Inventory2Outlined'
import SortByAlpha from '@mui/icons-material/SortByAlpha'
import SwapVert from '@mui/icons-material/SwapVert'
import Tag from '@mui/icons-material/Tag'
import type { CSSProperties } from 'react'
import { cssColour, relativeLuminance } from '../basics/argb'
import { type ColorFamily, colorFamilies } from '../colour/colour-families'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import styles from './inventory-chips.module.css'
import type { InventorySort, InventorySortField } from './inventory-filter'

/**
 * `satisfies` makes the compiler reject a sort field without a look here, and `as const` keeps the
 * labels as literal types.
 */
const sortLooks = {
  name: { label: 'inventory.sort_name', icon: SortByAlpha },
  brand: { label: 'inventory.sort_brand', icon: Business },
  code: { label: 'color_order.sort_code', icon: Tag },
  quantity: { label: 'inventory.sort_quantity', icon: Inventory },
  brightness: { label: 'color_order.sort_brightness', icon: Brightness },
} as const satisfies Record<InventorySortField, unknown>

interface InventorySortChipProps {
  readonly field: InventorySortField
  readonly sort: InventorySort | null
  readonly onTap: () => void
}

export function InventorySortChip({ field, sort, onTap }: InventorySortChipProps) {
  const { label, icon: Icon } = sortLooks[field]
  const isChosen = sort?.field === field
  // The neutral double arrow stands for "not sorted by this". With `{ field: 'name', ascending:
  // false }` the name chip points down and the other four show the double arrow.
  const Direction = isChosen ? (sort.ascending ? ArrowUpward : ArrowDownward) : SwapVert
  return (
    <Press className={styles.sort} aria-pressed={isChosen} onClick={onTap}>
      <Direction />
      <Icon />
      {translateKey(label)}
    </Press>
  )
}

/**
 * Keys are in lower case because the lookup lowers the label first: "Miyuki" finds `miyuki`. A
 * brand that is not listed gets the default purple.
 */
const brandColours: Readonly<Record<string, string>> = {
  miyuki: '#3f51b5',
  toho: '#00796b',
  preciosa: '#d84315',
}

interface BrandCountChipProps {
  readonly label: string
  readonly count: number
  readonly colour?: string
}

/**
 * A `colour` that is passed in wins over the brand table, as for the total, whose label is no
 * brand.
 */
export function BrandCountChip({
  label,
  count,
  colour = brandColours[label.toLowerCase()] ?? '#9c27b0',
}: BrandCountChipProps) {
  return (
    <span className={styles.count} style={{ '--tint': colour } as CSSProperties}>
      {label}
      <b>{count}</b>
    </span>
  )
}

interface FamilyChipProps {
  readonly family: ColorFamily
  readonly chosen: boolean
  readonly onTap: () => void
}

export function FamilyChip({ family, chosen, onTap }: FamilyChipProps) {
  const { colour } = colorFamilies[family]
  // The edge contrasts with the fill: a luminance above 0.5 gets black, and 0.5 or less gets
  // white.
  const look = {
    '--family': cssColour(colour),
    '--edge': relativeLuminance(colour) > 0.5 ? '#000' : '#fff',
  } as CSSProperties
  // The chip contains no text, so this label is its accessible name as well as its hint.
  const label = translateKey(`colour_family.${family}`)
  return (
    <Press
      className={styles.family}
      style={look}
      aria-label={label}
      hint={label}
      aria-pressed={chosen}
      onClick={onTap}
    />
  )
}

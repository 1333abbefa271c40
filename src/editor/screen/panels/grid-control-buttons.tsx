import Add from '@mui/icons-material/Add'
import ArrowBack from '@mui/icons-material/ArrowBack'
import ArrowDownward from '@mui/icons-material/ArrowDownward'
import ArrowForward from '@mui/icons-material/ArrowForward'
import ArrowUpward from '@mui/icons-material/ArrowUpward'
import Remove from '@mui/icons-material/Remove'
import SwapHoriz from '@mui/icons-material/SwapHoriz'
import SwapVert from '@mui/icons-material/SwapVert'
import TableRows from '@mui/icons-material/TableRows'
import ViewColumn from '@mui/icons-material/ViewColumn'
import type { CSSProperties, ReactNode } from 'react'
import { Press } from '../../../ui/controls/press'
import { type Swatch, swatches } from '../../../ui/swatches'
import { BeadResizeGlyph } from '../editor-icons'
import styles from './grid-control-buttons.module.css'
import type { GridTool, GridTools } from './grid-tools'

interface GridToolButtonProps extends GridTool {
  readonly icon: ReactNode
  readonly hue: Swatch
}

/** Each group of tools has its own colour. */
const tint = (hue: Swatch) => ({ '--hue': hue[600] }) as CSSProperties

/** A small square button. Its touch target is larger than the square. */
export function GridToolButton({ icon, label, hue, onTap, active }: GridToolButtonProps) {
  return (
    <Press
      hint={label}
      aria-label={label}
      aria-pressed={active}
      disabled={!onTap}
      onClick={onTap}
      className={styles.button}
      style={tint(hue)}
    >
      <span className={styles.tile}>{icon}</span>
    </Press>
  )
}

/** The button that opens the wheels for the bead size. */
export function GridToolChip({ label, onTap, active }: GridTool) {
  return (
    <Press
      aria-pressed={active}
      disabled={!onTap}
      onClick={onTap}
      className={styles.chip}
      style={tint(onTap ? swatches.teal : swatches.grey)}
    >
      <span className={styles.tile}>
        <BeadResizeGlyph />
        {label}
      </span>
    </Press>
  )
}

interface GridSectionProps {
  readonly title: string
  readonly tools: GridTools
}

/** Adds or removes rows and columns: at an edge, or where the user taps the grid next. */
export function GridAddRemoveSection({ adds, ...section }: GridSectionProps & { readonly adds: boolean }) {
  const Sign = adds ? Add : Remove
  return (
    <GridSection
      {...section}
      hue={adds ? swatches.green : swatches.red}
      icons={{
        rows: <TableRows />,
        columns: <ViewColumn />,
        top: <Sign style={{ borderTop: '2px solid' }} />,
        bottom: <Sign style={{ borderBottom: '2px solid' }} />,
        left: <Sign style={{ borderLeft: '2px solid' }} />,
        right: <Sign style={{ borderRight: '2px solid' }} />,
      }}
    />
  )
}

/** Shifts all beads by one stitch. Beads that leave the grid are lost, or come in again on the other side. */
export function GridShiftSection(section: GridSectionProps) {
  return (
    <GridSection
      {...section}
      hue={swatches.blue}
      icons={{
        rows: <SwapVert />,
        columns: <SwapHoriz />,
        top: <ArrowUpward />,
        bottom: <ArrowDownward />,
        left: <ArrowBack />,
        right: <ArrowForward />,
      }}
    />
  )
}

interface GridSectionLook {
  readonly hue: Swatch
  readonly icons: Record<keyof GridTools, ReactNode>
}

/** The buttons are arranged like the edges of the grid, whatever the reading direction. */
function GridSection({ title, tools, hue, icons }: GridSectionProps & GridSectionLook) {
  const places = ['rows', 'top', 'columns', 'left', 'bottom', 'right'] as const
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset has default styles.
    <div role="group" aria-label={title} className={styles.section}>
      <div className={styles.title} style={{ color: hue[800] }}>
        {title}
      </div>
      <div dir="ltr" className={styles.places}>
        {places.map((place) => {
          const tool = tools[place]
          return tool ? (
            <GridToolButton key={place} {...tool} icon={icons[place]} hue={hue} />
          ) : (
            <span key={place} />
          )
        })}
      </div>
    </div>
  )
}

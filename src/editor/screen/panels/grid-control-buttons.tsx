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
import { Box, ButtonBase, Tooltip } from '@mui/material'
import { alpha, type Theme } from '@mui/material/styles'
import type { ReactNode } from 'react'
import { type Swatch, swatches } from '../../../ui/swatches'
import { BeadResizeGlyph } from '../editor-icons'
import type { GridTool, GridTools } from './grid-tools'

interface GridToolButtonProps extends GridTool {
  readonly icon: ReactNode
  readonly hue: Swatch
}

/** A small square. The finger has more room than the eye sees. */
export function GridToolButton({ icon, label, hue, onTap, active }: GridToolButtonProps) {
  return (
    <Tooltip title={label}>
      <span>
        <ButtonBase
          aria-label={label}
          aria-pressed={active}
          disabled={!onTap}
          onClick={onTap}
          sx={{ width: 40, height: 40, '& > span': { width: 34, height: 34 }, '& svg': { fontSize: 20 } }}
        >
          <Box component="span" sx={tile(hue, onTap !== undefined, active)}>
            {icon}
          </Box>
        </ButtonBase>
      </span>
    </Tooltip>
  )
}

/** Each group has its colour. What is switched on has a border. */
const tile =
  (hue: Swatch, isEnabled: boolean, active = false) =>
  ({ palette }: Theme) => ({
    display: 'flex',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: '8px',
    border: active ? '2px solid #000' : 'none',
    background: isEnabled ? hue[600] : alpha(hue[600], 0.3),
    color: '#fff',
    '.Mui-focusVisible > &': { outline: `2px solid ${palette.primary.main}`, outlineOffset: 1 },
  })

/** The way to other beads for the open design. */
export function GridToolChip({ label, onTap, active }: GridTool) {
  return (
    <ButtonBase aria-pressed={active} disabled={!onTap} onClick={onTap} sx={{ minHeight: 40 }}>
      <Box
        component="span"
        sx={[
          tile(onTap ? swatches.teal : swatches.grey, onTap !== undefined, active),
          {
            gap: '6px',
            minHeight: 34,
            paddingInline: '8px',
            whiteSpace: 'nowrap',
            fontSize: 12,
            fontWeight: 700,
            lineHeight: 1.2,
          },
        ]}
      >
        <BeadResizeGlyph />
        {label}
      </Box>
    </ButtonBase>
  )
}

interface GridSectionProps {
  readonly title: string
  readonly tools: GridTools
}

/** Rows and columns come or go: at an edge, or at the next touch of the grid. */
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

/** All beads move by one stitch. What leaves the grid is lost, or comes in again on the other side. */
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

/** The edges lie as on the grid, whichever way the page is read. */
function GridSection({ title, tools, hue, icons }: GridSectionProps & GridSectionLook) {
  const places = ['rows', 'top', 'columns', 'left', 'bottom', 'right'] as const
  return (
    <Box role="group" aria-label={title} sx={{ width: 120 }}>
      <Box sx={{ fontSize: 12, fontWeight: 600, lineHeight: '16px', color: hue[800], textAlign: 'center' }}>
        {title}
      </Box>
      <Box dir="ltr" sx={{ display: 'grid', gridTemplateColumns: 'repeat(3, 40px)' }}>
        {places.map((place) => {
          const tool = tools[place]
          return tool ? (
            <GridToolButton key={place} {...tool} icon={icons[place]} hue={hue} />
          ) : (
            <span key={place} />
          )
        })}
      </Box>
    </Box>
  )
}

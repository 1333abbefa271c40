/*
 * Supplies the building blocks from which the hint illustrations are put together.
 * `IllustrationCard` is the frame, and `MockToolbar` holds tools and swatches, with `Pointer`
 * naming the highlighted tool. Beads, swatches and round buttons are plain boxes without state or
 * handlers. Colours come from fixed swatches rather than the theme, and the pixel sizes of the
 * parts are matched to each other, so a change to one can affect how the others fit.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import ArrowDownward from '@mui/icons-material/ArrowDownward'
import ArrowRightAlt from '@mui/icons-material/ArrowRightAlt'
import Lightbulb from '@mui/icons-material/LightbulbOutlined'
import { Box } from '@mui/material'
import { alpha } from '@mui/material/styles'
import type { ReactNode } from 'react'
import { type Swatch, swatches } from '../../ui/swatches'

// Small, non-interactive drawings of the editor's parts. They look the same in the light and the dark theme.

const { grey, blue, red, amber, green } = swatches

/** The bead colours of all hints. */
export const beadHues = { blue: blue[500], red: red[500], amber: amber[500], green: green[500] }

/** A glow that draws attention to something. */
export const glow = (colour: string, size = 8) => `0 0 ${size}px ${size / 4}px ${alpha(colour, 0.6)}`

interface IllustrationCardProps {
  readonly width?: number
  /**
   * Set to 0 for cards with a `MockToolbar`, which brings its own padding.
   */
  readonly padding?: number
  readonly gap?: number
  readonly children: ReactNode
}

/**
 * The width includes padding and border: by default 280 - 24 - 2 leaves 254px for the children.
 * Screen readers skip the whole card, so whatever it tells must also be in the text of the hint.
 */
export function IllustrationCard({ width = 280, padding = 12, gap = 8, children }: IllustrationCardProps) {
  return (
    <Box
      aria-hidden
      sx={{
        boxSizing: 'border-box',
        display: 'flex',
        flexDirection: 'column',
        gap: `${gap}px`,
        width,
        padding: `${padding}px`,
        marginInline: 'auto',
        border: `1px solid ${grey[300]}`,
        borderRadius: '12px',
        background: grey[100],
        color: grey[800],
        fontSize: 12,
        lineHeight: 1.3,
        textAlign: 'center',
        userSelect: 'none',
        forcedColorAdjust: 'none',
        // These texts are English in every language.
        '& *': { unicodeBidi: 'plaintext' },
      }}
    >
      {children}
    </Box>
  )
}

/** Children side by side, centred. */
export function Row({ gap = 0, spread = false, children }: RowProps) {
  return (
    <Box
      sx={{
        display: 'flex',
        alignItems: 'center',
        justifyContent: spread ? 'space-evenly' : 'center',
        gap: `${gap}px`,
      }}
    >
      {children}
    </Box>
  )
}

interface RowProps {
  readonly gap?: number
  /**
   * Shares the free space evenly before, between and after the children instead of centring them
   * as a group.
   */
  readonly spread?: boolean
  readonly children: ReactNode
}

/** Labels the part of the editor that is drawn below or above it. */
export function Caption({ size = 10, children }: { readonly size?: number; readonly children: ReactNode }) {
  // 'pre-line' turns a "\n" in the text into a line break.
  return <Box sx={{ color: grey[600], fontSize: size, whiteSpace: 'pre-line' }}>{children}</Box>
}

/** Points in the reading direction. */
export function Arrow({
  colour = grey[600],
  size = 24,
}: {
  readonly colour?: string
  readonly size?: number
}) {
  // A value of -1 in the variable mirrors the arrow horizontally; the second factor keeps its
  // height. Where the variable is not set, the fallback of 1 leaves it pointing right.
  return <ArrowRightAlt sx={{ color: colour, fontSize: size, scale: 'var(--reading-direction, 1) 1' }} />
}

interface MockBeadProps {
  readonly colour?: string
  /**
   * A colour, not a whole CSS border. It also widens the border from 0.5px to 2px, which
   * border-box takes from the inside, so the bead stays 24px wide.
   */
  readonly outline?: string
  readonly children?: ReactNode
}

/** Without a colour, shows an empty cell. */
export function MockBead({ colour, outline, children }: MockBeadProps) {
  // Repeats a 6px tile with a small grey dot in its centre. With the margins a cell takes up 26px,
  // so three in a `Row` need 78px.
  const dots = `radial-gradient(${grey[400]} 1px, transparent 1.5px) 0 0 / 6px 6px`
  return (
    <Box
      sx={{
        position: 'relative',
        boxSizing: 'border-box',
        display: 'grid',
        placeItems: 'center',
        width: 24,
        height: 24,
        margin: '1px',
        border: outline ? `2px solid ${outline}` : `0.5px solid ${colour ? grey[500] : grey[300]}`,
        borderRadius: '4px',
        background: colour ?? dots,
      }}
    >
      {children}
    </Box>
  )
}

/** Rows of beads; null stands for an empty cell. */
export function MockBeads({ rows }: { readonly rows: readonly (readonly (string | null)[])[] }) {
  // Cells have no identity beyond their position, so the index serves as key. Null becomes
  // undefined, which `MockBead` draws as an empty cell.
  return (
    <Box sx={{ display: 'inline-block' }}>
      {rows.map((row, index) => (
        <Row key={index}>
          {row.map((colour, column) => (
            <MockBead key={column} colour={colour ?? undefined} />
          ))}
        </Row>
      ))}
    </Box>
  )
}

interface MockSwatchProps {
  readonly colour: string
  /**
   * Above 30 the side margins double: a swatch of 28 takes up 32px in a row, one of 36 takes up
   * 44px.
   */
  readonly size?: number
  readonly opacity?: number
  readonly selected?: boolean
}

/** A colour of the palette. */
export function MockSwatch({ colour, size = 28, opacity = 1, selected = false }: MockSwatchProps) {
  // Border-box keeps a selected swatch the same size despite its thicker border, and without
  // `flexShrink: 0` a crowded row could squeeze the circle into an oval.
  return (
    <Box
      sx={{
        boxSizing: 'border-box',
        flexShrink: 0,
        width: size,
        height: size,
        marginInline: size > 30 ? '4px' : '2px',
        border: selected ? `3px solid ${green[500]}` : `1px solid ${grey[500]}`,
        borderRadius: '50%',
        background: colour,
        boxShadow: selected ? glow(green[500]) : 'none',
        opacity,
      }}
    />
  )
}

interface RoundProps {
  readonly icon: SvgIconComponent
  readonly size: number
  readonly iconSize: number
  readonly fill: string
  readonly colour: string
  /**
   * A whole CSS border such as '1px solid red', unlike the outline of `MockBead`.
   */
  readonly outline?: string
  readonly opacity?: number
  /**
   * A whole CSS box-shadow, as `glow` returns it.
   */
  readonly shadow?: string
}

/** A round button. */
export function Round({ icon: Icon, size, iconSize, fill, colour, outline, opacity, shadow }: RoundProps) {
  return (
    <Box
      sx={{
        boxSizing: 'border-box',
        flexShrink: 0,
        display: 'grid',
        placeItems: 'center',
        width: size,
        height: size,
        border: outline ?? 'none',
        borderRadius: '50%',
        background: fill,
        color: colour,
        boxShadow: shadow ?? 'none',
        opacity,
      }}
    >
      <Icon sx={{ fontSize: iconSize }} />
    </Box>
  )
}

/** A tool that the hint is not about. */
export function DimmedTool({ icon }: { readonly icon: SvgIconComponent }) {
  // Takes up 40px with its margins, against 48px for a highlighted tool. The opacity fades the
  // icon, fill and border together.
  return (
    <Box sx={{ marginInline: '2px' }}>
      <Round
        icon={icon}
        size={36}
        iconSize={18}
        fill="#fff"
        colour={grey[700]}
        outline={`1px solid ${grey[300]}`}
        opacity={0.4}
      />
    </Box>
  )
}

interface HighlightedToolProps {
  readonly icon: SvgIconComponent
  readonly name: string
  /**
   * A whole swatch, because several shades are used: 500 for the border and glow, 800 for the
   * icon, and 700 behind the name.
   */
  readonly hue: Swatch
}

/** The tool that the hint is about, with its name above it. */
export function HighlightedTool({ icon, name, hue }: HighlightedToolProps) {
  // The relative position anchors the `Pointer`, which takes up no space in the toolbar. A glow of
  // size 12 has a blur of 12px and a spread of 3px.
  return (
    <Box sx={{ position: 'relative', marginInline: '4px' }}>
      <Pointer name={name} hue={hue} />
      <Round
        icon={icon}
        size={40}
        iconSize={22}
        fill="#fff"
        colour={hue[800]}
        outline={`3px solid ${hue[500]}`}
        shadow={glow(hue[500], 12)}
      />
    </Box>
  )
}

/** A name with an arrow to what is below it. */
export function Pointer({ name, hue }: { readonly name: string; readonly hue: Swatch }) {
  // Needs a positioned container. The arrow's box ends 2px below the container's top edge and the
  // name grows upwards from there. The label does not wrap, so a name wider than the tool sticks
  // out equally on both sides.
  return (
    <Box
      sx={{
        position: 'absolute',
        bottom: 'calc(100% - 2px)',
        insetInline: 0,
        display: 'flex',
        flexDirection: 'column',
        alignItems: 'center',
        color: hue[500],
      }}
    >
      <Box
        sx={{
          paddingInline: '6px',
          paddingBlock: '2px',
          borderRadius: '6px',
          background: hue[700],
          color: '#fff',
          fontSize: 9,
          fontWeight: 700,
          whiteSpace: 'nowrap',
        }}
      >
        {name}
      </Box>
      <ArrowDownward sx={{ fontSize: 18 }} />
    </Box>
  )
}

/** The toolbar and palette at the bottom of the editor. */
export function MockToolbar({ children }: { readonly children: ReactNode }) {
  // The top margin leaves room for a `Pointer`. A 40px tool starts 6px below the top of the 52px
  // bar, and its arrow and name reach about 26px above the bar, which fits into the 36px.
  return (
    <Box sx={{ paddingTop: '8px', paddingInline: '8px' }}>
      <Caption>Bottom Navigation Bar</Caption>
      <Box
        sx={{
          display: 'flex',
          alignItems: 'center',
          justifyContent: 'center',
          height: 52,
          marginTop: '36px',
          marginBottom: '8px',
          borderRadius: '26px',
          background: alpha(grey[900], 0.7),
        }}
      >
        {children}
      </Box>
    </Box>
  )
}

/**
 * The children share one row with the bulb, so a plain text becomes a single item beside it.
 */
export function TipBox({ children }: { readonly children: ReactNode }) {
  return (
    <Box
      sx={{
        display: 'flex',
        alignItems: 'center',
        justifyContent: 'center',
        gap: '6px',
        padding: '4px 10px',
        border: `1px solid ${amber[300]}`,
        borderRadius: '8px',
        background: amber[50],
        color: swatches.orange[900],
        fontSize: 10,
        fontWeight: 600,
      }}
    >
      <Lightbulb sx={{ fontSize: 16, color: amber[800] }} />
      {children}
    </Box>
  )
}

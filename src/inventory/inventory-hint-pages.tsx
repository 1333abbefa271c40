/*
 * Builds the pages of the inventory hints, each with a translated title and description and a
 * mock-up drawn from boxes and icons. The pages can be opened on request or offered once, and both
 * ways build the same list and hand it to the shared hints dialog. The mock-ups use neither the
 * stock nor the real rows, so a change to the real buttons must be repeated here by hand.
 */
import Add from '@mui/icons-material/Add'
import ArrowDownward from '@mui/icons-material/ArrowDownward'
import Check from '@mui/icons-material/Check'
import CheckCircle from '@mui/icons-material/CheckCircle'
import Close from '@mui/icons-material/Close'
import Inventory from '@mui/icons-material/Inventory2Outlined'
import Palette from '@mui/icons-material/PaletteOutlined'
import Remove from '@mui/icons-material/Remove'
import Science from '@mui/icons-material/ScienceOutlined'
import { Box } from '@mui/material'
import type { ReactNode } from 'react'
import type { HintItem } from '../onboarding/hints/hint-item'
import {
  beadHues,
  Caption,
  glow,
  IllustrationCard,
  Pointer,
  Round,
  Row,
} from '../onboarding/hints/hint-mock-ups'
import { showHintsDialog, showHintsOnce } from '../onboarding/hints/hints-dialog'
import { type Swatch, swatches } from '../ui/swatches'

const { amber, blue, green, grey, orange, purple, red, teal } = swatches
const title = 'hints.inventory.dialog_title'

/**
 * Both texts are found through the name: `step1` needs the keys `hints.inventory.step1_title` and
 * `hints.inventory.step1_desc`. Renaming a page therefore means renaming its two translation keys.
 */
const hint = (name: string, illustration: ReactNode): HintItem => ({
  titleKey: `hints.inventory.${name}_title`,
  descriptionKey: `hints.inventory.${name}_desc`,
  illustration,
})

/** The hints about adding beads and updating their number. */
const inventoryHintPages = (): readonly HintItem[] => [
  hint('step1', <DrawerPicture />),
  hint('step2', <SelectionPicture />),
  hint('step3', <SelectionBarPicture />),
  hint('stock', <StockPicture />),
  hint('estimator', <EstimatorPicture />),
]

/**
 * Passes no "has seen" key, unlike `showInventoryHintsOnce`, because this is the way for a user
 * who asks for the hints.
 */
export const showInventoryHints = () => showHintsDialog(title, inventoryHintPages())

/** Shows the hints when the user opens the inventory for the first time. */
export const showInventoryHintsOnce = (isShown: () => boolean) =>
  showHintsOnce(isShown, title, inventoryHintPages(), 'has_seen_inventory_add_hints')

/**
 * The card has no padding so that the blue title bar can reach its edges. The part below brings
 * its own.
 */
function DrawerPicture() {
  return (
    <IllustrationCard width={200} padding={0}>
      <Box sx={{ padding: '6px', borderRadius: '11px 11px 0 0', background: blue[700], color: '#fff' }}>
        Bead Inventory
      </Box>
      <Caption>Your beads appear here</Caption>
      <Box sx={{ display: 'flex', justifyContent: 'flex-end', padding: '34px 12px 10px' }}>
        <Box sx={{ position: 'relative' }}>
          <Pointer name="Tap here" hue={red} />
          <Round icon={Add} size={44} iconSize={26} fill={blue[700]} colour="#fff" shadow={glow(blue[500])} />
        </Box>
      </Box>
    </IllustrationCard>
  )
}

/**
 * Three of the six beads are chosen, the number that `SelectionBarPicture` shows as "3 selected",
 * so change both together. The colour is also the React key, so no colour may occur twice.
 */
function SelectionPicture() {
  const beads = [
    { colour: red[500], chosen: true },
    { colour: blue[500], chosen: true },
    { colour: green[500], chosen: false },
    { colour: amber[500], chosen: true },
    { colour: purple[500], chosen: false },
    { colour: teal[500], chosen: false },
  ]
  // The columns are 40px wide like the default size of `Bead`, which puts the six beads into two
  // rows of three. The legend repeats the border colours of `Bead`, green[500] and grey[400], and
  // must follow them.
  return (
    <IllustrationCard width={200}>
      <Box sx={{ display: 'grid', gridTemplateColumns: 'repeat(3, 40px)', gap: 1, justifyContent: 'center' }}>
        {beads.map(({ colour, chosen }) => (
          <Bead key={colour} colour={colour} chosen={chosen} />
        ))}
      </Box>
      <Row gap={12}>
        <Legend colour={green[500]} text="Selected" />
        <Legend colour={grey[400]} text="Not selected" />
      </Row>
    </IllustrationCard>
  )
}

/**
 * With `border-box` the border counts as part of `size`: a chosen bead with 3px and another with
 * 1px both take 40px, so the grid stays even. The check mark is white except on amber, where it is
 * black.
 */
function Bead({ colour, chosen = false, size = 40 }: { colour: string; chosen?: boolean; size?: number }) {
  return (
    <Box
      sx={{
        boxSizing: 'border-box',
        display: 'grid',
        flexShrink: 0,
        placeItems: 'center',
        width: size,
        height: size,
        border: chosen ? `3px solid ${green[500]}` : `1px solid ${grey[400]}`,
        borderRadius: '8px',
        background: colour,
        boxShadow: chosen ? glow(green[500]) : 'none',
        color: colour === amber[500] ? '#000' : '#fff',
      }}
    >
      {chosen && <Check sx={{ fontSize: 20 }} />}
    </Box>
  )
}

function Legend({ colour, text }: { readonly colour: string; readonly text: string }) {
  return (
    <Row gap={4}>
      <Box sx={{ width: 10, height: 10, borderRadius: '50%', background: colour }} />
      {text}
    </Row>
  )
}

function SelectionBarPicture() {
  // Takes the icon as an element and sizes it through `& svg`, so callers pass `<Close />` without
  // a size. `flex: 1` lets the three buttons share the width, and `nowrap` keeps each text on one
  // line.
  const button = (icon: ReactNode, text: string, hue: Swatch) => (
    <Box
      sx={{
        display: 'flex',
        flex: 1,
        alignItems: 'center',
        justifyContent: 'center',
        gap: '2px',
        height: 44,
        borderRadius: '8px',
        background: hue[700],
        color: '#fff',
        fontSize: 11,
        whiteSpace: 'nowrap',
        '& svg': { fontSize: 16 },
      }}
    >
      {icon}
      {text}
    </Box>
  )
  // The arrow is indented with an inline margin, which changes sides by itself in right-to-left
  // languages.
  return (
    <>
      <IllustrationCard>
        <Row gap={4}>
          <CheckCircle sx={{ color: green[700], fontSize: 18 }} />
          <b style={{ color: green[800] }}>3 selected</b>
        </Row>
        <ArrowDownward sx={{ marginInlineStart: '28px', color: blue[700] }} />
        <Box sx={{ display: 'flex', gap: '6px' }}>
          {button(<Inventory />, '+ Inventory', blue)}
          {button(<Close />, 'Cancel', red)}
          {button(<Palette />, '+ Palette', green)}
        </Box>
      </IllustrationCard>
      <i>
        <Caption>This bar appears at the bottom of the color picker</Caption>
      </i>
    </>
  )
}

interface SampleRowProps {
  readonly colour: string
  readonly code: string
  readonly name: string
  readonly children: ReactNode
}

/**
 * The text grows into the free width and so pushes the buttons in `children` to the end of the
 * row. `flexShrink: 0` in `Bead` keeps the swatch at 38px beside a long name.
 */
function SampleRow({ colour, code, name, children }: SampleRowProps) {
  return (
    <Box sx={{ display: 'flex', alignItems: 'flex-end', gap: '8px', paddingTop: '36px' }}>
      <Bead colour={colour} size={38} />
      <Box sx={{ flexGrow: 1, textAlign: 'start' }}>
        <b>{code}</b>
        <br />
        {name}
      </Box>
      {children}
    </Box>
  )
}

interface SampleButtonProps {
  /**
   * The icon component itself, not an element, because `Round` takes it together with an
   * `iconSize`.
   */
  readonly icon: typeof Add
  readonly hue: Swatch
  /** The label of the pointer, for the button that the hint is about. */
  readonly tag?: string
}

function SampleButton({ icon, hue, tag }: SampleButtonProps) {
  // A tag brings both the pointer and the thick outline. In `StockPicture` the plus button has the
  // tag "Tap" and gets 2.5px of green, while the minus button has none and keeps 1px of grey.
  const outline = tag ? `2.5px solid ${hue[700]}` : `1px solid ${grey[400]}`
  return (
    <Box sx={{ position: 'relative' }}>
      {tag && <Pointer name={tag} hue={hue} />}
      <Round icon={icon} size={34} iconSize={20} fill="#fff" colour={hue[800]} outline={outline} />
    </Box>
  )
}

/**
 * Mirrors the short press in `InventoryItemRow`, where a click on the plus button adds one gram.
 */
function StockPicture() {
  return (
    <IllustrationCard>
      <SampleRow colour={beadHues.red} code="DB-214" name="Opaque Red">
        <SampleButton icon={Remove} hue={orange} />
        <SampleButton icon={Add} hue={green} tag="Tap" />
      </SampleRow>
    </IllustrationCard>
  )
}

/**
 * Mirrors the two ways to `openAddStock` in `InventoryItemRow`: holding the plus button and
 * tapping the flask. The empty 14px box sets the flask apart from the other two buttons.
 */
function EstimatorPicture() {
  return (
    <IllustrationCard width={300}>
      <SampleRow colour={purple[300]} code="DB-610" name="Silver Lined Violet">
        <SampleButton icon={Remove} hue={orange} />
        <SampleButton icon={Add} hue={green} tag="Long press" />
        <Box sx={{ width: 14 }} />
        <SampleButton icon={Science} hue={blue} tag="Tap" />
      </SampleRow>
      <Caption>Both buttons open the Visual Estimator</Caption>
    </IllustrationCard>
  )
}

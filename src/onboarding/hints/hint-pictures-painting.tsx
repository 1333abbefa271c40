/*
 * Builds the illustrations for hints about creating a grid, choosing colours, painting and
 * erasing. They follow two patterns: a toolbar with one highlighted tool, in some cases above a
 * before-and-after comparison, or numbered steps that act out a gesture. Each export is a function
 * that returns new elements from the shared mock-ups, and the small components at the end serve
 * the steps and comparisons. All colours and texts are fixed, so the pictures do not react to the
 * user's own palette.
 */
import AddBox from '@mui/icons-material/AddBoxOutlined'
import AutoFixNormal from '@mui/icons-material/AutoFixNormal'
import Check from '@mui/icons-material/Check'
import DeleteSweep from '@mui/icons-material/DeleteSweepOutlined'
import Palette from '@mui/icons-material/PaletteOutlined'
import Refresh from '@mui/icons-material/Refresh'
import Swipe from '@mui/icons-material/Swipe'
import TouchApp from '@mui/icons-material/TouchApp'
import Tune from '@mui/icons-material/Tune'
import { Box } from '@mui/material'
import type { ReactNode } from 'react'
import { swatches } from '../../ui/swatches'
import {
  Arrow,
  beadHues,
  Caption,
  DimmedTool,
  glow,
  HighlightedTool,
  IllustrationCard,
  MockBead,
  MockBeads,
  MockSwatch,
  MockToolbar,
  Round,
  Row,
  TipBox,
} from './hint-mock-ups'

const { grey, green, blue, purple } = swatches
/**
 * In the order of `beadHues`: blue, red, amber, green. The colours double as React keys below, so
 * they have to differ from each other.
 */
const palette = Object.values(beadHues)
/**
 * A light grey for beads that exist but have no colour yet, as opposed to the dotted empty cells
 * of `MockBead`.
 */
const unpainted = grey[200]

/**
 * The toolbar offers 262px inside the card's border and its own padding. One highlighted tool, two
 * dimmed ones and two swatches need 48 + 80 + 64 = 192px.
 */
export const newGridIllustration = () => (
  <IllustrationCard padding={0}>
    <MockToolbar>
      <HighlightedTool icon={AddBox} name="New Grid" hue={green} />
      <DimmedTool icon={Palette} />
      <DimmedTool icon={Tune} />
      <MockSwatch colour={beadHues.blue} />
      <MockSwatch colour={beadHues.red} />
    </MockToolbar>
  </IllustrationCard>
)

/**
 * The same toolbar with the second tool highlighted. Here the swatches are faded too, so that they
 * do not compete with the palette button.
 */
export const addColorsIllustration = () => (
  <IllustrationCard padding={0}>
    <MockToolbar>
      <DimmedTool icon={AddBox} />
      <HighlightedTool icon={Palette} name="Add Colors" hue={blue} />
      <DimmedTool icon={Tune} />
      <MockSwatch colour={beadHues.blue} opacity={0.4} />
      <MockSwatch colour={beadHues.red} opacity={0.4} />
    </MockToolbar>
  </IllustrationCard>
)

/**
 * Red links the two steps: it is the selected swatch and the colour of the middle bead, at row 1
 * and column 1 of the three by three beads. The green outline and the finger mark the bead being
 * tapped. The swipe caption is a string in braces because JSX text would lose its line breaks.
 */
export const selectColorIllustration = () => (
  <IllustrationCard>
    <Step number={1}>Select a color:</Step>
    <Row>
      {palette.map((colour) => (
        <MockSwatch key={colour} colour={colour} size={36} selected={colour === beadHues.red} />
      ))}
    </Row>
    <Step number={2}>Tap beads to paint:</Step>
    <Row gap={20}>
      <div>
        {[0, 1, 2].map((row) => (
          <Row key={row}>
            {[0, 1, 2].map((column) =>
              row === 1 && column === 1 ? (
                <MockBead key={column} colour={beadHues.red} outline={green[500]}>
                  <Finger colour={green[700]} />
                </MockBead>
              ) : (
                <MockBead key={column} colour={unpainted} />
              ),
            )}
          </Row>
        ))}
      </div>
      <div>
        <Swipe sx={{ color: grey[600] }} />
        <Caption>{'or long press then swipe\nto paint\nmultiple'}</Caption>
      </div>
    </Row>
  </IllustrationCard>
)

/**
 * The first step shows a bead before and during the glow, the second a row of five painted beads
 * with the finger on the last one. The arrow above them is centred in a box that ends 52px, the
 * width of two beads, before the row's container does, which moves it 26px back from the middle,
 * along the path of the finger.
 */
export const swipePaintIllustration = () => (
  <IllustrationCard>
    <Step number={1}>Long-press on a bead:</Step>
    <Row gap={16}>
      <HeldBead colour={unpainted}>
        <Caption>Hold...</Caption>
      </HeldBead>
      <Arrow />
      <HeldBead colour={beadHues.red} glows>
        <Box sx={{ color: blue[700], fontSize: 10, fontWeight: 700 }}>Glow!</Box>
      </HeldBead>
    </Row>
    <Step number={2}>Swipe to paint multiple beads:</Step>
    <Box sx={{ position: 'relative', paddingTop: '12px' }}>
      <Row>
        {[0, 1, 2, 3].map((index) => (
          <MockBead key={index} colour={beadHues.red} />
        ))}
        <Box sx={{ borderRadius: '4px', boxShadow: glow(green[500]) }}>
          <MockBead colour={beadHues.red} outline={green[500]}>
            <Finger colour="#fff" />
          </MockBead>
        </Box>
      </Row>
      <Box sx={{ position: 'absolute', top: -8, insetInline: 0, marginInlineEnd: '52px' }}>
        <Arrow colour={green[600]} size={28} />
      </Box>
    </Box>
    <TipBox>Much faster than tapping each bead!</TipBox>
  </IllustrationCard>
)

/**
 * The held swatch gets a wrapper for the ring and as an anchor for the finger, so in that branch
 * the key belongs on the wrapper. In the second step `alignSelf` shrinks the mock dialog to its
 * content, since the card's column would otherwise stretch it to full width.
 */
export const replaceColorIllustration = () => (
  <IllustrationCard>
    <Step number={1}>Long-press a palette color:</Step>
    <Row>
      {palette.map((colour) =>
        colour === beadHues.red ? (
          <Box
            key={colour}
            sx={{
              position: 'relative',
              borderRadius: '50%',
              boxShadow: `0 0 0 4px ${purple[100]}, ${glow(grey[900], 14)}`,
            }}
          >
            <MockSwatch colour={colour} size={36} />
            <Finger colour={grey[900]} />
          </Box>
        ) : (
          <MockSwatch key={colour} colour={colour} size={36} />
        ),
      )}
    </Row>
    <Step number={2}>Color picker opens automatically:</Step>
    <Box
      sx={{
        alignSelf: 'center',
        padding: '8px 16px',
        border: `1px solid ${grey[300]}`,
        borderRadius: '12px',
        background: '#fff',
        boxShadow: '0 2px 6px rgb(0 0 0 / 0.12)',
      }}
    >
      <Row gap={12}>
        <div>
          <MockSwatch colour={beadHues.red} />
          <Caption>Old</Caption>
        </div>
        <Arrow />
        <div>
          <Round
            icon={Check}
            size={28}
            iconSize={16}
            fill={beadHues.blue}
            colour="#fff"
            outline={`2px solid ${green[500]}`}
          />
          <Caption>New</Caption>
        </div>
      </Row>
      <Caption>Select replacement</Caption>
    </Box>
  </IllustrationCard>
)

/**
 * The card has neither padding nor gap, because the toolbar and `BeforeAfter` bring their own
 * spacing. Afterwards two beads of the top row are null and appear as empty cells, while the bead
 * between them stays, to show that erasing works bead by bead.
 */
export const eraserIllustration = () => (
  <IllustrationCard padding={0} gap={0}>
    <MockToolbar>
      <DimmedTool icon={AddBox} />
      <DimmedTool icon={Palette} />
      <HighlightedTool icon={AutoFixNormal} name="Eraser" hue={swatches.orange} />
      {[beadHues.blue, beadHues.red, beadHues.amber].map((colour) => (
        <MockSwatch key={colour} colour={colour} opacity={0.5} />
      ))}
    </MockToolbar>
    <BeforeAfter
      before={<MockBeads rows={[blueBeads, blueBeads]} />}
      after={<MockBeads rows={[[null, beadHues.blue, null], blueBeads]} />}
    />
  </IllustrationCard>
)

/**
 * Declared after its user, which works because `eraserIllustration` reads it when called. A call
 * while this module is still loading, above this line, would throw.
 */
const blueBeads = [beadHues.blue, beadHues.blue, beadHues.blue]

/**
 * There is room for a single swatch here: four dimmed tools, the highlighted one and a swatch take
 * 160 + 48 + 32 = 240 of the toolbar's 262px, and a second swatch would need 272px.
 */
export const clearPaletteIllustration = () => (
  <IllustrationCard padding={0} gap={0}>
    <MockToolbar>
      <DimmedTool icon={AddBox} />
      <DimmedTool icon={Palette} />
      <DimmedTool icon={Tune} />
      <DimmedTool icon={Refresh} />
      <HighlightedTool icon={DeleteSweep} name="Clear Palette" hue={swatches.red} />
      <MockSwatch colour={beadHues.blue} opacity={0.5} />
    </MockToolbar>
    <BeforeAfter
      before={
        <Row>
          {palette.map((colour) => (
            <MockSwatch key={colour} colour={colour} />
          ))}
        </Row>
      }
      after={
        <Box
          sx={{
            padding: '4px 10px',
            border: `1px solid ${grey[400]}`,
            borderRadius: '12px',
            background: grey[200],
            color: grey[600],
            fontStyle: 'italic',
          }}
        >
          Empty
        </Box>
      }
    />
  </IllustrationCard>
)

/**
 * The number is passed in rather than counted, so inserting a step means renumbering those after
 * it.
 */
function Step({ number, children }: { readonly number: number; readonly children: ReactNode }) {
  return (
    <Box sx={{ color: grey[700] }}>
      <b>{number}. </b>
      {children}
    </Box>
  )
}

/** Positioned at the lower corner of its container. */
function Finger({ colour }: { readonly colour: string }) {
  // Hangs over the corner by 6px and 8px, and changes sides in right-to-left languages. The
  // container must be positioned. Without the z-index, the beads that follow in the row would be
  // painted over it, since they are positioned as well.
  return (
    <TouchApp
      sx={{ position: 'absolute', insetInlineEnd: -6, bottom: -8, zIndex: 1, fontSize: 20, color: colour }}
    />
  )
}

interface HeldBeadProps {
  readonly colour: string
  /**
   * Adds a thicker blue border and a blue glow, for the moment when the long press has taken
   * effect.
   */
  readonly glows?: boolean
  readonly children: ReactNode
}

function HeldBead({ colour, glows = false, children }: HeldBeadProps) {
  // Border-box keeps both states at 32px although their borders differ, so the two beads of a step
  // line up.
  return (
    <Box sx={{ display: 'flex', flexDirection: 'column', alignItems: 'center', gap: '6px' }}>
      <Box
        sx={{
          boxSizing: 'border-box',
          width: 32,
          height: 32,
          border: glows ? `2px solid ${blue[500]}` : `1px solid ${grey[400]}`,
          borderRadius: '6px',
          background: colour,
          boxShadow: glows ? glow(blue[500], 16) : 'none',
        }}
      />
      {children}
    </Box>
  )
}

/**
 * Meant for cards without padding: it adds the space at the bottom itself, and `spread` keeps both
 * sides away from the card's edges.
 */
function BeforeAfter({ before, after }: { readonly before: ReactNode; readonly after: ReactNode }) {
  return (
    <Box sx={{ paddingBottom: '8px' }}>
      <Row spread>
        <div>
          <Caption>Before</Caption>
          {before}
        </div>
        <Arrow />
        <div>
          <Caption>After</Caption>
          {after}
        </div>
      </Row>
    </Box>
  )
}

/*
 * Builds the tour's pictures as JSX from the shared mock-ups instead of loading image files. Each
 * exported function takes no arguments and returns a complete card, which the list of main screen
 * hints stores as the illustration of one page. They are called as plain functions outside
 * rendering, so a React hook inside one would fail; a part that needs hooks has to be a component,
 * as WeaveButtonLocation and DrawerItem are. Constants that stand below their users are fine here,
 * because they are read only when a picture is built or rendered, after the whole module has been
 * evaluated.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import AddBox from '@mui/icons-material/AddBoxOutlined'
import AddPhotoAlternate from '@mui/icons-material/AddPhotoAlternateOutlined'
import ArrowDownward from '@mui/icons-material/ArrowDownward'
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Check from '@mui/icons-material/Check'
import DeleteSweep from '@mui/icons-material/DeleteSweepOutlined'
import Flip from '@mui/icons-material/Flip'
import FolderSpecial from '@mui/icons-material/FolderSpecialOutlined'
import FormatColorFill from '@mui/icons-material/FormatColorFill'
import Grid4x4 from '@mui/icons-material/Grid4x4'
import HelpOutline from '@mui/icons-material/HelpOutlineOutlined'
import HighlightAlt from '@mui/icons-material/HighlightAlt'
import KeyboardArrowUp from '@mui/icons-material/KeyboardArrowUp'
import Menu from '@mui/icons-material/Menu'
import Palette from '@mui/icons-material/PaletteOutlined'
import Pinch from '@mui/icons-material/Pinch'
import PlayArrow from '@mui/icons-material/PlayArrow'
import Redo from '@mui/icons-material/Redo'
import Refresh from '@mui/icons-material/Refresh'
import SaveAlt from '@mui/icons-material/SaveAlt'
import Settings from '@mui/icons-material/Settings'
import Swipe from '@mui/icons-material/Swipe'
import SyncAlt from '@mui/icons-material/SyncAlt'
import Tune from '@mui/icons-material/Tune'
import Undo from '@mui/icons-material/Undo'
import ViewInAr from '@mui/icons-material/ViewInArOutlined'
import ZoomIn from '@mui/icons-material/ZoomIn'
import ZoomOut from '@mui/icons-material/ZoomOut'
import { Box } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { type Swatch, swatches } from '../../ui/swatches'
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
  Pointer,
  Round,
  Row,
  TipBox,
} from './hint-mock-ups'

/**
 * Hues needed in several pictures get a short name, while the others are read from swatches where
 * they are used. The index is the shade: blue[100] fills a button whose icon is blue[900], so a
 * pale shade carries a dark one of the same hue.
 */
const { grey, green, blue } = swatches

/**
 * The two panels have to agree: the design on the left holds six beads in three colours, and the
 * palette on the right holds those three colours once each. The palette swatches use their colour
 * as React key, so a colour may not be repeated in that list, whereas the bead rows may repeat
 * colours freely. When a colour is added to the design, add it to the palette as well.
 */
export const refreshColorsIllustration = () => (
  <IllustrationCard padding={0} gap={0}>
    <MockToolbar>
      <DimmedTool icon={AddBox} />
      <DimmedTool icon={Palette} />
      <DimmedTool icon={Tune} />
      <HighlightedTool icon={Refresh} name="Refresh from Grid" hue={swatches.teal} />
      <DimmedTool icon={DeleteSweep} />
      <MockSwatch colour={beadHues.blue} opacity={0.5} />
    </MockToolbar>
    <Box sx={{ paddingBottom: '8px' }}>
      <Row spread>
        <div>
          <Caption>Your Design</Caption>
          <MockBeads
            rows={[
              [beadHues.blue, beadHues.red, beadHues.amber],
              [beadHues.red, beadHues.amber, beadHues.blue],
            ]}
          />
        </div>
        <Arrow />
        <div>
          <Caption>Palette Updated</Caption>
          <Row>
            {[beadHues.blue, beadHues.red, beadHues.amber].map((colour) => (
              <MockSwatch key={colour} colour={colour} />
            ))}
          </Row>
        </div>
      </Row>
    </Box>
  </IllustrationCard>
)

/**
 * Shows the mode button in both of its states, joined by a two-way arrow. The grey circle stands
 * for painting; the blue one has a green outline, a glow and a bold green label to mark panning as
 * the state being explained. The zoom buttons use their index as key, which is enough because the
 * list is fixed and is not reordered.
 */
export const panZoomIllustration = () => (
  <IllustrationCard width={260}>
    <Caption>Right Side Controls</Caption>
    <Row gap={16}>
      <div>
        <Row>
          <Round icon={Pinch} size={44} iconSize={24} fill={grey[500]} colour="#fff" />
        </Row>
        <Caption>Paint Mode</Caption>
      </div>
      <SyncAlt sx={{ color: grey[600] }} />
      <div>
        <Row>
          <Round
            icon={Swipe}
            size={44}
            iconSize={24}
            fill={blue[500]}
            colour="#fff"
            outline={`2px solid ${green[500]}`}
            shadow={glow(green[500])}
          />
        </Row>
        <Box sx={{ color: green[800], fontSize: 10, fontWeight: 700 }}>Pan Mode</Box>
      </div>
    </Row>
    <Row gap={12}>
      {[ZoomOut, ZoomIn].map((icon, index) => (
        <Round key={index} icon={icon} size={40} iconSize={22} fill={blue[100]} colour={blue[900]} />
      ))}
      <Caption>{'Zoom\nControls'}</Caption>
    </Row>
  </IllustrationCard>
)

/**
 * Both buttons come from one list, so they keep the same size and colours, and the name serves as
 * label and as React key. The number 50 in the tip is plain text that is not read from the undo
 * history, so it has to be edited by hand when that limit changes.
 */
export const undoRedoIllustration = () => (
  <IllustrationCard width={240}>
    <Caption>Right Side Controls</Caption>
    <Row gap={16}>
      {[
        { icon: Undo, name: 'Undo' },
        { icon: Redo, name: 'Redo' },
      ].map(({ icon, name }) => (
        <div key={name}>
          <Round
            icon={icon}
            size={48}
            iconSize={26}
            fill={blue[100]}
            colour={blue[900]}
            outline={`2px solid ${blue[500]}`}
          />
          <Box sx={{ color: blue[900], fontSize: 10, fontWeight: 700 }}>{name}</Box>
        </div>
      ))}
    </Row>
    <TipBox>Last 50 actions saved!</TipBox>
  </IllustrationCard>
)

/**
 * Reads like a pattern in progress: the first row is finished, and in the second row one bead is
 * ticked, the next has the green outline of the current bead, and the last is an empty MockBead.
 * The legend square repeats the same green[600] border, so change both together or the legend no
 * longer matches.
 */
export const weavingIllustration = () => {
  // One Check element is placed into four beads, which works because a React element is only a
  // description and can be rendered in several places. The row contains blue twice, so its beads
  // are keyed by index; the colour would give duplicate keys.
  const [woven, row] = [
    <Check key="woven" sx={{ fontSize: 16 }} />,
    [beadHues.blue, beadHues.red, beadHues.blue],
  ]
  // The beads and the button location stand side by side, so the user sees what the mode looks
  // like and where to start it.
  return (
    <IllustrationCard>
      <Row spread>
        <div>
          <Caption>Weaving Mode Preview</Caption>
          <Row>
            {row.map((colour, index) => (
              <MockBead key={index} colour={colour}>
                {woven}
              </MockBead>
            ))}
          </Row>
          <Row>
            <MockBead colour={beadHues.red}>{woven}</MockBead>
            <MockBead colour={beadHues.amber} outline={green[600]} />
            <MockBead />
          </Row>
          <Row gap={4}>
            <Box sx={{ width: 10, height: 10, border: `2px solid ${green[600]}` }} />
            <Caption>= Current bead</Caption>
          </Row>
        </div>
        <WeaveButtonLocation />
      </Row>
    </IllustrationCard>
  )
}

/** On a phone this button is below the visible tools. */
const WeaveButtonLocation = () => (
  <div>
    <Caption>Right Toolbar</Caption>
    <Box sx={sideToolbar}>
      {[Undo, Redo, ZoomIn].map((icon, index) => (
        <Round
          key={index}
          icon={icon}
          size={28}
          iconSize={16}
          fill={grey[200]}
          colour={grey[800]}
          opacity={0.4}
        />
      ))}
      <KeyboardArrowUp sx={{ fontSize: 18, color: grey[600] }} />
      <Box sx={{ position: 'relative' }}>
        <Box sx={{ position: 'absolute', insetInlineEnd: '100%', top: 6 }}>
          <Arrow colour={green[800]} />
        </Box>
        <Round
          icon={PlayArrow}
          size={36}
          iconSize={22}
          fill={green[600]}
          colour="#fff"
          outline={`2px solid ${green[300]}`}
          shadow={glow(green[500])}
        />
      </Box>
    </Box>
    <Caption>{'Swipe up\nto reveal'}</Caption>
  </div>
)

/**
 * A narrow capsule: the radius of 22px is half the width of 44, which rounds off both ends, and
 * the largest button inside is 36 wide. The "as const" keeps values such as 'grid' as literal
 * types; widened to string, they would not be accepted by the sx property.
 */
const sideToolbar = {
  display: 'grid',
  justifyItems: 'center',
  gap: '4px',
  width: 44,
  marginBlock: '4px',
  marginInline: 'auto',
  paddingBlock: '6px',
  border: `1px solid ${grey[300]}`,
  borderRadius: '22px',
  background: '#fff',
} as const

/**
 * Reads from top to bottom in two steps: open the drawer with the menu button, then choose Save.
 * The other icons of the bar are faded so that the menu button stands out. The empty Box with flex
 * 1 takes up the free space and so pushes the last two icons to the far end.
 */
export const saveIllustration = () => (
  <IllustrationCard width={260} padding={8} gap={4}>
    <Box
      sx={{
        display: 'flex',
        alignItems: 'center',
        gap: '8px',
        marginTop: '28px',
        padding: '4px 10px',
        borderRadius: '8px',
        background: alpha('#fff', 0.8),
      }}
    >
      <Box sx={{ position: 'relative', marginInlineStart: '14px' }}>
        <Pointer name="Open Drawer" hue={green} />
        <Round
          icon={Menu}
          size={36}
          iconSize={20}
          fill="#fff"
          colour={green[800]}
          outline={`2px solid ${green[500]}`}
          shadow={glow(green[500])}
        />
      </Box>
      <HelpOutline sx={{ color: blue[500], opacity: 0.4 }} />
      <Box sx={{ flex: 1 }} />
      <ViewInAr sx={{ color: grey[700], opacity: 0.3 }} />
      <Settings sx={{ color: grey[700], opacity: 0.3 }} />
    </Box>
    <Row>
      <ArrowDownward sx={{ fontSize: 18, color: green[500] }} />
    </Row>
    <Box
      sx={{
        alignSelf: 'center',
        width: 150,
        padding: '4px',
        borderRadius: '8px',
        background: '#fff',
        boxShadow: '0 2px 8px rgb(0 0 0 / 0.16)',
      }}
    >
      <DrawerItem icon={AddBox} name="New Grid" />
      <DrawerItem icon={SaveAlt} name="Save" highlighted />
      <DrawerItem icon={FolderSpecial} name="Load" />
    </Box>
  </IllustrationCard>
)

/**
 * One line of the mock drawer in the picture about saving.
 */
interface DrawerItemProps {
  readonly icon: SvgIconComponent
  readonly name: string
  /**
   * When left out, the line counts as not highlighted.
   */
  readonly highlighted?: boolean
}

/**
 * The icon is renamed to Icon while destructuring, because JSX treats a lower-case tag as an HTML
 * element and not as a component.
 */
function DrawerItem({ icon: Icon, name, highlighted = false }: DrawerItemProps) {
  // A plain line has a transparent border of the same 1.5px as the green one, so highlighting does
  // not change its size or shift its neighbours. The arrow is turned by half a circle, and its
  // automatic start margin moves it to the far end of the line.
  return (
    <Box
      sx={{
        display: 'flex',
        alignItems: 'center',
        gap: '8px',
        padding: '3px 8px',
        border: `1.5px solid ${highlighted ? green[500] : 'transparent'}`,
        borderRadius: '6px',
        background: highlighted ? green[50] : 'none',
        color: highlighted ? green[800] : grey[700],
        fontSize: 10,
        fontWeight: highlighted ? 700 : 400,
      }}
    >
      <Icon sx={{ fontSize: 14 }} />
      {name}
      {highlighted && (
        <Box sx={{ display: 'flex', marginInlineStart: 'auto', rotate: '180deg' }}>
          <Arrow colour={green[800]} size={18} />
        </Box>
      )}
    </Box>
  )
}

/**
 * What one tile of the last picture needs; size and layout are the same for all tiles.
 */
interface ToolTile {
  readonly icon: SvgIconComponent
  /**
   * Also the React key of the tile, so it must be unique in the list.
   */
  readonly name: string
  /**
   * A whole range of shades instead of one colour, since a tile uses shade 500 for its fill and
   * outline and shade 700 for its icon.
   */
  readonly hue: Swatch
}

/** Tools without a page of their own. Add new tools here. */
const moreTools: readonly ToolTile[] = [
  { icon: Flip, name: 'Mirror\nMode', hue: blue },
  { icon: FormatColorFill, name: 'Fill\nTool', hue: swatches.purple },
  { icon: HighlightAlt, name: 'Select\n& Move', hue: swatches.teal },
  { icon: Grid4x4, name: 'Resize\nGrid', hue: swatches.orange },
  { icon: AddPhotoAlternate, name: 'Tracing\nImage', hue: swatches.indigo },
  { icon: AutoAwesome, name: 'AI\nEditor', hue: swatches.deepPurple },
]

/**
 * Every entry of moreTools becomes a tile, so a new tool needs no change here, and tiles that do
 * not fit beside each other wrap to another line. The fill is shade 500 at 15% opacity and the
 * outline is the same shade at 50%, which keeps both paler than the icon.
 */
export const moreToolsIllustration = () => (
  <IllustrationCard>
    <Box sx={{ display: 'flex', flexWrap: 'wrap', justifyContent: 'center', gap: '12px' }}>
      {moreTools.map(({ icon, name, hue }) => (
        <Box key={name} sx={{ display: 'flex', flexDirection: 'column', alignItems: 'center', gap: '4px' }}>
          <Round
            icon={icon}
            size={44}
            iconSize={22}
            fill={alpha(hue[500], 0.15)}
            colour={hue[700]}
            outline={`1px solid ${alpha(hue[500], 0.5)}`}
          />
          <Caption size={9}>{name}</Caption>
        </Box>
      ))}
    </Box>
    <Box sx={{ color: grey[600], fontSize: 11, fontStyle: 'italic' }}>Tap ? anytime for help!</Box>
  </IllustrationCard>
)

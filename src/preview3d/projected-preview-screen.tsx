/*
 * Puts the open piece on a page with a canvas and the controls for it. A single Projection in the
 * state of Preview says how the piece is drawn. The canvas, the mode buttons and the control row
 * get it as a prop and replace it through onChange, so they stay in step. Without an open piece
 * nothing is rendered, and a grid without columns gets a message in place of the preview.
 */
import Add from '@mui/icons-material/Add'
import ArrowBack from '@mui/icons-material/ArrowBack'
import GridOn from '@mui/icons-material/GridOn'
import Height from '@mui/icons-material/Height'
import LayersOutlined from '@mui/icons-material/LayersOutlined'
import Remove from '@mui/icons-material/Remove'
import RestartAlt from '@mui/icons-material/RestartAlt'
import ScreenLockRotation from '@mui/icons-material/ScreenLockRotation'
import ScreenRotation from '@mui/icons-material/ScreenRotation'
import StarBorder from '@mui/icons-material/StarBorder'
import SvgIcon from '@mui/material/SvgIcon'
import { type ReactNode, useEffect, useState } from 'react'
import { columnCount } from '../basics/grid'
import { assetAddress } from '../platform/assets'
import { type Piece, pieceKind } from '../stitch/piece'
import { StitchIcon } from '../stitch/stitch-icons'
import { IconPress } from '../ui/controls/icon-press'
import { PageBar } from '../ui/controls/page-bar'
import { classes, Press } from '../ui/controls/press'
import { appLocale, translateKey } from '../ui/language/language'
import { clearOfMessages } from '../ui/messages/message-place'
import { showErrorMessage } from '../ui/messages/messages'
import { closePage } from '../ui/navigation'
import { useStore } from '../ui/use-store'
import styles from './projected-preview-screen.module.css'
import { ProjectedPreviewView } from './projected-preview-view'
import {
  firstProjection,
  hasSeam,
  modesOf,
  type Projection,
  type ProjectionMode,
  resetPosition,
  withBeadScale,
  withMode,
} from './projection'
import { useOpenPiece } from './use-open-piece'

/** Shows the open design wrapped, folded or flat. Works without WebGL, because it draws on a 2-D canvas. */
export function ProjectedPreviewScreen() {
  const piece = useOpenPiece()
  if (!piece) return null
  // Preview is mounted only for a grid with columns, so firstProjection and the painters need not
  // deal with a grid that has none.
  return columnCount(piece.grid) > 0 ? <Preview piece={piece} /> : <EmptyGrid />
}

function EmptyGrid() {
  const text = translateKey('errors.empty_grid_preview')
  // An effect, because a message must not be raised during rendering. A new render with the same
  // text does not raise it again.
  useEffect(() => showErrorMessage(text), [text])
  return (
    <main>
      <PageBar title={translateKey('preview_3d.title')} />
      <p className={styles.empty}>{text}</p>
    </main>
  )
}

function Preview({ piece }: { piece: Piece }) {
  // Passed as a function, so that the first projection is worked out on mounting and not on each
  // render. Later renders keep what the user has turned and zoomed.
  const [shown, setShown] = useState(() => firstProjection(piece))
  return (
    <main className={styles.page}>
      <header className={styles.bar}>
        <IconPress
          className={styles.back}
          icon={<ArrowBack className={styles.arrow} />}
          label={translateKey('app.back')}
          onClick={closePage}
        />
        <img src={assetAddress('assets/vector_logo_needle.png')} alt="" width={40} height={40} />
        <h1 className={styles.title}>Orvane</h1>
      </header>
      <ProjectedPreviewView piece={piece} shown={shown} onChange={setShown} />
      <p className={styles.instructions}>{translateKey('preview_3d.instructions')}</p>
      <div className={styles.controls} {...clearOfMessages}>
        <ModeSwitch piece={piece} shown={shown} onChange={setShown} />
        <ControlRow piece={piece} shown={shown} onChange={setShown} />
      </div>
    </main>
  )
}

interface ControlProps {
  readonly piece: Piece
  readonly shown: Projection
  /**
   * Takes a complete projection, not just the changed fields, so callers spread shown or pass it
   * through a helper such as withMode.
   */
  readonly onChange: (shown: Projection) => void
}

interface ModeButton {
  readonly icon: ReactNode
  /**
   * A function, because modeButtons is built once, when the module loads. The text is looked up on
   * rendering, in the language then in use. Without it, the button shows only its icon.
   */
  readonly label?: () => string
  /**
   * A translation key, not the text itself. ModeSwitch translates it, also for the accessible
   * name, which a button without a label depends on.
   */
  readonly hint: string
}

/** The icons show the direction of the tube, because "H" and "V" alone are not clear. */
const modeButtons: Readonly<Record<ProjectionMode, ModeButton>> = {
  flat: { icon: <GridOn />, label: () => translateKey('viewer_3d.flat'), hint: 'preview_3d.flat' },
  horizontal: { icon: <TubeIcon turn={90} />, label: () => 'H', hint: 'preview_3d.horizontal' },
  vertical: { icon: <TubeIcon turn={0} />, label: () => 'V', hint: 'preview_3d.vertical' },
  rope: {
    icon: <StitchIcon name="rope" />,
    label: () => translateKey('preview_3d.rope_short'),
    hint: 'preview_3d.rope',
  },
  loomV: { icon: <StitchIcon name="loomV" />, label: () => 'V-Fold', hint: 'preview_3d.v_fold' },
  folded: { icon: <LayersOutlined />, hint: 'preview_3d.folded' },
  flatStar: {
    icon: <StarBorder />,
    // The three star modes share one icon, so only their labels tell them apart at a glance.
    label: () => translateKey('preview_3d.front'),
    hint: 'preview_3d.star_front',
  },
  flatStarBack: {
    icon: <StarBorder />,
    label: () => translateKey('preview_3d.back'),
    hint: 'preview_3d.star_back',
  },
  star3D: {
    icon: <StarBorder />,
    label: () => translateKey('viewer_3d.title'),
    hint: 'preview_3d.star_round',
  },
}

/**
 * Draws an upright tube with its opening at the top. The turn is in degrees, clockwise: 0 leaves
 * the tube standing for the vertical mode, and 90 lays it on its side for the horizontal one.
 */
function TubeIcon({ turn }: { turn: number }) {
  return (
    <SvgIcon sx={{ rotate: `${turn}deg` }}>
      <path d="M7 6v12c0 3 10 3 10 0V6z" />
      <ellipse cx={12} cy={6} rx={4.3} ry={1.8} fill="none" stroke="currentColor" strokeWidth={1.4} />
    </SvgIcon>
  )
}

/**
 * Renders one button per mode, in the order of modesOf, and nothing for a piece without modes. A
 * press goes through withMode, which also gets the piece, instead of just overwriting the mode
 * field.
 */
function ModeSwitch({ piece, shown, onChange }: ControlProps) {
  const modes = modesOf(piece)
  if (modes.length === 0) return null
  return (
    <div className={styles.modes}>
      {modes.map((mode) => {
        const { icon, label, hint } = modeButtons[mode]
        return (
          <Press
            key={mode}
            className={styles.mode}
            aria-label={translateKey(hint)}
            hint={translateKey(hint)}
            aria-pressed={mode === shown.mode}
            onClick={() => onChange(withMode(piece, shown, mode))}
          >
            {icon}
            {label?.()}
          </Press>
        )
      })}
    </div>
  )
}

function ControlRow({ piece, shown, onChange }: ControlProps) {
  const { code } = useStore(appLocale)
  // The percent style multiplies by 100 and rounds to whole numbers: a beadScale of 1.25 reads
  // 125% in English. Other locales may place or space the sign differently.
  const percent = new Intl.NumberFormat(code, { style: 'percent' }).format(shown.beadScale)
  // The gap button is there if at least one mode of the piece has a seam. In the modes without one
  // it keeps its place and is only styled as having no effect, so the row does not jump when the
  // mode changes. A press there still switches hasGap.
  return (
    <div className={styles.row}>
      {modesOf(piece).some((mode) => hasSeam(piece, mode)) && (
        <IconPress
          className={classes(styles.toggle, !hasSeam(piece, shown.mode) && styles.withoutEffect)}
          icon={<Height className={styles.gap} />}
          label={translateKey('preview_3d.gap')}
          aria-pressed={shown.hasGap}
          onClick={() => onChange({ ...shown, hasGap: !shown.hasGap })}
        />
      )}
      <div className={styles.size}>
        <IconPress
          icon={<Remove />}
          label={translateKey('preview_3d.smaller')}
          onClick={() => onChange(withBeadScale(shown, -1))}
        />
        <output>{percent}</output>
        <IconPress
          icon={<Add />}
          label={translateKey('preview_3d.larger')}
          onClick={() => onChange(withBeadScale(shown, 1))}
        />
      </div>
      <IconPress
        icon={<RestartAlt />}
        label={translateKey('preview_3d.reset')}
        onClick={() => onChange(resetPosition(piece, shown))}
      />
      <IconPress
        className={styles.toggle}
        icon={shown.isLocked ? <ScreenLockRotation /> : <ScreenRotation />}
        label={translateKey(lockName(piece, shown.mode))}
        aria-pressed={shown.isLocked}
        onClick={() => onChange({ ...shown, isLocked: !shown.isLocked })}
      />
    </div>
  )
}

/**
 * Returns the translation key for the lock button. The folded leaf comes first, because its label
 * is the same in each mode. For other kinds, an upright tube or a rope gets the wording about
 * tilt, and the remaining modes, flat included, get the one about horizontal rotation.
 */
function lockName(piece: Piece, mode: ProjectionMode): string {
  if (pieceKind(piece) === 'foldedLeaf') return 'preview_3d.lock_vertical_rotation'
  return mode === 'vertical' || mode === 'rope'
    ? 'preview_3d.lock_vertical_tilt'
    : 'preview_3d.lock_horizontal_rotation'
}

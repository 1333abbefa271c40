/*
 * Offers the tools for selecting beads and for copying, cutting, deleting, mirroring and rotating
 * the selection. The parts read the selection, the clipboard and the tool modes from shared stores
 * and change them through the functions of the editor state. The clipboard chip and the delete
 * button appear over the grid only when there is something for them to act on. The transforms stay
 * visible but are disabled without a selection.
 */
import ContentCopy from '@mui/icons-material/ContentCopy'
import ContentCut from '@mui/icons-material/ContentCut'
import DeleteOutlined from '@mui/icons-material/DeleteOutlined'
import Flip from '@mui/icons-material/Flip'
import Gesture from '@mui/icons-material/Gesture'
import RotateRight from '@mui/icons-material/RotateRight'
import SquareOutlined from '@mui/icons-material/SquareOutlined'
import type { CSSProperties, ReactNode } from 'react'
import { classes, Press } from '../../../ui/controls/press'
import { translateKey } from '../../../ui/language/language'
import { swatches } from '../../../ui/swatches'
import { useStore } from '../../../ui/use-store'
import { clipboardContentState, copySelection, mainDropPreview } from '../../state/clipboard-content'
import { deleteSelectedBeads, rotateSelectionClockwise } from '../../state/selection-edits'
import { clearSelection, mainSelection } from '../../state/selection-store'
import { cutModeProvider, selectionToolMode } from '../../state/tool-modes'
import { mirrorSelectionOnScreen } from '../../view/screen-mirrors'
import { ClipboardChip } from './clipboard-chip'
import { ToolRow } from './panel-tool'
import styles from './selection-panel.module.css'

/** Selects beads and edits the selection. */
export function SelectionPanel() {
  const content = useStore(clipboardContentState)
  // Reduces the selection to a boolean, so the panel is rendered again when the selection becomes
  // empty or non-empty, not for each further bead.
  const hasSelection = useStore(mainSelection, ({ selectedCells }) => selectedCells.size > 0)
  return (
    <div className={styles.panel}>
      <div className={styles.overGrid}>
        {content && <ClipboardChip content={content} />}
        {hasSelection && <DeleteSelectionButton />}
      </div>
      <ToolRow gap={6}>
        <ShapeChoice />
        <CopyChoice />
        <Transforms hasSelection={hasSelection} />
      </ToolRow>
    </div>
  )
}

/**
 * Deletes the selected beads and tidies up what referred to them. It is shown only while something
 * is selected.
 */
function DeleteSelectionButton() {
  const remove = () => {
    // Must come before `clearSelection`, as the cells to delete are read from the selection. They
    // are taken at the time of the click, not of the last render.
    deleteSelectedBeads(mainSelection.getState().selectedCells)
    clearSelection()
    // Also drops the preview, which would otherwise remain after the selection is gone.
    mainDropPreview.setState(null, true)
  }
  const label = translateKey('grid_controls.remove')
  return (
    <Press hint={label} aria-label={label} onClick={remove} className={classes(styles.round, styles.delete)}>
      <DeleteOutlined />
    </Press>
  )
}

/**
 * Chooses how a selection is drawn. Pressing the active shape again just writes the same mode.
 */
function ShapeChoice() {
  const mode = useStore(selectionToolMode)
  return (
    <Segments>
      <Segment
        icon={<SquareOutlined />}
        label={translateKey('selection.mode.rectangle')}
        tooltip={translateKey('selection.tooltip.rectangle_mode')}
        selected={mode === 'rectangle'}
        onClick={() => selectionToolMode.setState('rectangle', true)}
      />
      <Segment
        icon={<Gesture />}
        label={translateKey('selection.mode.lasso')}
        tooltip={translateKey('selection.tooltip.lasso_mode')}
        selected={mode === 'lasso'}
        onClick={() => selectionToolMode.setState('lasso', true)}
      />
    </Segments>
  )
}

/**
 * Both segments act at once and also show a state: a press calls `copySelection` with or without
 * cutting, and the highlight follows `cutModeProvider`. The highlight is not set here, so it
 * changes only when that store does.
 */
function CopyChoice() {
  const isCut = useStore(cutModeProvider)
  return (
    <Segments>
      <Segment
        icon={<ContentCopy />}
        label={translateKey('selection.copy')}
        colour={swatches.blue[700]}
        selected={!isCut}
        onClick={() => copySelection(false)}
      />
      <Segment
        icon={<ContentCut />}
        label={translateKey('selection.cut')}
        colour={swatches.orange[900]}
        selected={isCut}
        onClick={() => copySelection(true)}
      />
    </Segments>
  )
}

/** Two options, one of which is active. */
function Segments({ children }: { readonly children: ReactNode }) {
  return <div className={styles.segments}>{children}</div>
}

/**
 * Describes one option of a pair. `colour` also decides the look, since a segment that has one
 * gets the additional action style.
 */
interface SegmentProps {
  readonly icon: ReactNode
  readonly label: string
  /**
   * Passed on as the hint of the button. The copy and cut segments have none and rely on their
   * visible label.
   */
  readonly tooltip?: string
  /** Only for a segment that also performs an action when it is pressed. */
  readonly colour?: string
  readonly selected: boolean
  readonly onClick: () => void
}

/**
 * Hands the colour to the style sheet as the custom property `--hue`. React's style type does not
 * know custom properties, hence the cast. Without a colour, the property is not set.
 */
function Segment({ icon, label, tooltip, colour, selected, onClick }: SegmentProps) {
  return (
    <Press
      hint={tooltip}
      aria-pressed={selected}
      onClick={onClick}
      className={classes(styles.segment, colour && styles.action)}
      style={{ '--hue': colour } as CSSProperties}
    >
      {icon}
      {label}
    </Press>
  )
}

/**
 * Mirrors or rotates the selection. The buttons show no text, so the tooltip doubles as their
 * accessible name.
 */
function Transforms({ hasSelection }: { readonly hasSelection: boolean }) {
  // A plain function that returns the element, not a component. `name` completes the translation
  // key: 'rotate_clockwise' looks up `selection.tooltip.rotate_clockwise`.
  const button = (icon: ReactNode, name: string, hue: string, run: () => void) => (
    <Press
      hint={translateKey(`selection.tooltip.${name}`)}
      aria-label={translateKey(`selection.tooltip.${name}`)}
      disabled={!hasSelection}
      onClick={run}
      className={styles.round}
      style={{ '--hue': hue } as CSSProperties}
    >
      {icon}
    </Press>
  )
  // The two mirrors share one colour, which sets them apart from the rotation.
  const [purple, teal] = [swatches.purple[700], swatches.teal[700]]
  // The argument of `mirrorSelectionOnScreen` is false for the vertical mirror and true for the
  // horizontal one. The vertical button reuses the same icon, turned by 90 degrees. The rotation
  // reads the selected cells when it is clicked, so this component needs no subscription to them.
  return (
    <div className={styles.transforms}>
      {button(<Flip style={{ rotate: '90deg' }} />, 'mirror_vertical', purple, () =>
        mirrorSelectionOnScreen(false),
      )}
      {button(<Flip />, 'mirror_horizontal', purple, () => mirrorSelectionOnScreen(true))}
      {button(<RotateRight />, 'rotate_clockwise', teal, () =>
        rotateSelectionClockwise(mainSelection.getState().selectedCells),
      )}
    </div>
  )
}

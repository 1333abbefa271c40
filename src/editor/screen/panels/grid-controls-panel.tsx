/*
 * Lays out the tools for adding, removing and shifting lines below a head with a chip for the bead
 * size and a button for all settings. The bead chooser appears above them when its shared switch
 * is on and the edges are free. The tools come from hooks, so the buttons follow the stores.
 */
import Settings from '@mui/icons-material/Settings'
import { BeadSizeChooser } from '../../../new-design/bead-size-picker'
import { defaultDesignBeadSize } from '../../../stitch/bead-size/bead-sizes'
import { translateKey } from '../../../ui/language/language'
import { oneDialogAtATime } from '../../../ui/messages/dialogs'
import { swatches } from '../../../ui/swatches'
import { useStore } from '../../../ui/use-store'
import { gridProvider } from '../../state/grid-store'
import { setEditorBeadSize } from '../../state/open-design'
import { beadSizePanelOpenProvider } from '../../state/tool-modes'
import { GridAddRemoveSection, GridShiftSection, GridToolButton, GridToolChip } from './grid-control-buttons'
import styles from './grid-control-buttons.module.css'
import { useAddTools, useFreeEdges, useRemoveTools, useShiftTools } from './grid-tools'

/** Changes the rows, the columns and the bead size of the open design. */
export function GridControlsPanel() {
  const isFree = useFreeEdges()
  // The hook comes first so that it runs in every render. If the switch is on while the edges are
  // not free, the chooser is hidden but the switch keeps its value, so the chooser returns once
  // they are free.
  const showsBeads = useStore(beadSizePanelOpenProvider) && isFree
  return (
    <div className={styles.panel}>
      {showsBeads && <OpenBeadSize />}
      <div className={styles.head}>
        <GridToolChip
          label={translateKey('grid_controls.bead_resize')}
          active={showsBeads}
          onTap={isFree ? () => beadSizePanelOpenProvider.setState(!showsBeads, true) : undefined}
        />
        <h2>{translateKey('grid_controls.resize_grid')}</h2>
        <GridToolButton
          icon={<Settings />}
          label={translateKey('grid_controls.settings')}
          hue={swatches.grey}
          onTap={openSettings}
        />
      </div>
      <Sections />
    </div>
  )
}

/**
 * The add and remove tools keep their `rows` and `columns` here, unlike in the settings dialog, so
 * lines can also be changed at a tapped place.
 */
function Sections() {
  return (
    <div className={styles.sections}>
      <GridAddRemoveSection adds title={translateKey('grid_controls.add')} tools={useAddTools()} />
      <GridAddRemoveSection
        adds={false}
        title={translateKey('grid_controls.remove')}
        tools={useRemoveTools()}
      />
      <GridShiftSection title={translateKey('grid_controls.shift')} tools={useShiftTools()} />
    </div>
  )
}

function OpenBeadSize() {
  // A grid without a bead size shows the default as the current one. The fallback is passed to the
  // chooser and not written to the grid here.
  const beadSize = useStore(gridProvider, (state) => state.beadSize)
  return (
    <div className={styles.beads}>
      <BeadSizeChooser currentBeadSize={beadSize ?? defaultDesignBeadSize} onChanged={setEditorBeadSize} />
    </div>
  )
}

const openSettings = oneDialogAtATime(async () => {
  const { openGridControlsDialog } = await import('./grid-controls-dialog')
  await openGridControlsDialog()
})

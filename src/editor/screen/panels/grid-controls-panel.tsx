import Settings from '@mui/icons-material/Settings'
import { Box, Typography } from '@mui/material'
import { BeadSizeChooser } from '../../../stitch/bead_size/bead-size-picker'
import { defaultDesignBeadSize } from '../../../stitch/bead_size/bead-sizes'
import { translateKey } from '../../../ui/language/language'
import { oneDialogAtATime } from '../../../ui/messages/dialogs'
import { swatches } from '../../../ui/swatches'
import { useStore } from '../../../ui/use-store'
import { gridProvider } from '../../state/grid-store'
import { setEditorBeadSize } from '../../state/open-design'
import { beadSizePanelOpenProvider } from '../../state/tool-modes'
import { GridAddRemoveSection, GridShiftSection, GridToolButton, GridToolChip } from './grid-control-buttons'
import { useAddTools, useFreeEdges, useRemoveTools, useShiftTools } from './grid-tools'

/** Rows, columns and beads of the open design. */
export function GridControlsPanel() {
  const isFree = useFreeEdges()
  const showsBeads = useStore(beadSizePanelOpenProvider) && isFree
  return (
    <Box sx={{ paddingTop: '4px' }}>
      {showsBeads && <OpenBeadSize />}
      <Box sx={{ display: 'flex', alignItems: 'center', justifyContent: 'center', gap: 1, paddingInline: 1 }}>
        <GridToolChip
          label={translateKey('grid_controls.bead_resize')}
          active={showsBeads}
          onTap={isFree ? () => beadSizePanelOpenProvider.setState(!showsBeads, true) : undefined}
        />
        <Typography component="h2" sx={{ fontSize: 14, fontWeight: 600, lineHeight: 1.2 }}>
          {translateKey('grid_controls.resize_grid')}
        </Typography>
        <GridToolButton
          icon={<Settings />}
          label={translateKey('grid_controls.settings')}
          hue={swatches.grey}
          onTap={openSettings}
        />
      </Box>
      <Sections />
    </Box>
  )
}

function Sections() {
  return (
    <Box sx={sections}>
      <GridAddRemoveSection adds title={translateKey('grid_controls.add')} tools={useAddTools()} />
      <GridAddRemoveSection
        adds={false}
        title={translateKey('grid_controls.remove')}
        tools={useRemoveTools()}
      />
      <GridShiftSection title={translateKey('grid_controls.shift')} tools={useShiftTools()} />
    </Box>
  )
}

const sections = {
  display: 'flex',
  justifyContent: 'safe center',
  gap: 'clamp(0px, (100% - 360px) / 4, 20px)',
  // The button that closes the panel needs its place only further up.
  marginInlineEnd: '-28px',
  overflowX: 'auto',
  '& > *': { flexShrink: 0 },
}

function OpenBeadSize() {
  const beadSize = useStore(gridProvider, (state) => state.beadSize)
  return (
    <Box
      sx={{
        width: 'fit-content',
        marginInline: 'auto',
        marginBottom: 1,
        padding: 1,
        borderRadius: 3,
        background: (theme) => theme.palette.scheme.surfaceContainer,
      }}
    >
      <BeadSizeChooser currentBeadSize={beadSize ?? defaultDesignBeadSize} onChanged={setEditorBeadSize} />
    </Box>
  )
}

const openSettings = oneDialogAtATime(async () => {
  const { openGridControlsDialog } = await import('./grid-controls-dialog')
  await openGridControlsDialog()
})

/*
 * Shows the settings for the grid in a dialog whose sections depend on the stitch: two alignment
 * buttons for peyote, the layout editor for loom and brick, and recording and the cell lock for
 * every stitch. The edge tools come from the same hooks and sections as those of the tool panel.
 * Layout editing, recording and the lock go ahead only if `passLoginGate` returns a profile. The
 * first two continue on the grid, so they close the dialog as well.
 */
import FormatListNumbered from '@mui/icons-material/FormatListNumbered'
import Lock from '@mui/icons-material/Lock'
import LockOpen from '@mui/icons-material/LockOpen'
import Tune from '@mui/icons-material/Tune'
import {
  Box,
  Button,
  DialogActions,
  DialogContent,
  DialogTitle,
  Divider,
  FormControlLabel,
  Switch,
  Typography,
} from '@mui/material'
import type { ReactNode } from 'react'
import { passLoginGate } from '../../../account/sign-in/login-gate'
import { translateKey } from '../../../ui/language/language'
import { Dialog } from '../../../ui/messages/dialog'
import { openDialog } from '../../../ui/messages/dialogs'
import { swatches } from '../../../ui/swatches'
import { useStore } from '../../../ui/use-store'
import { shiftPeyoteAlignment, togglePeyoteStagger } from '../../state/grid-controls'
import { pausedRecording, startRecording } from '../../state/instruction-recording'
import { startLayoutEditing } from '../../state/layout-edit-store'
import { emptyCellLockProvider, stitchStyleProvider } from '../../state/stitch-state'
import { GridAddRemoveSection, GridShiftSection } from './grid-control-buttons'
import { type GridTools, useAddTools, useRemoveTools, useShiftTools } from './grid-tools'
import { discardRecording } from './instruction-recording-bar'

/**
 * The `close` function travels down as `onClose`, because some of the cards have to close the
 * dialog as well as the button at the bottom.
 */
export function openGridControlsDialog(): Promise<void> {
  return openDialog<void>((close) => <GridControlsDialog onClose={close} />)
}

interface GridControlsDialogProps {
  readonly onClose: () => void
}

/** All settings for the shape of the grid, including those that are rarely needed. */
function GridControlsDialog({ onClose }: GridControlsDialogProps) {
  // Decides which alignment section appears. The two conditions exclude each other, and a style
  // other than these three gets neither section.
  const style = useStore(stitchStyleProvider)
  return (
    <Dialog onClose={onClose} slotProps={{ paper: { sx: { width: 300, maxHeight: '85dvh' } } }}>
      <DialogTitle sx={{ paddingBottom: 1 }}>{translateKey('grid_controls.title')}</DialogTitle>
      <DialogContent sx={{ display: 'grid', gap: 2 }}>
        <EdgeTools />
        {style === 'peyote' && (
          <Section title="Pattern Alignment">
            <Button variant="outlined" onClick={togglePeyoteStagger}>
              Toggle peyote stagger style
            </Button>
            <Button variant="outlined" onClick={shiftPeyoteAlignment}>
              Shift peyote alignment
            </Button>
          </Section>
        )}
        {(style === 'loom' || style === 'brick') && (
          <Section title="Pattern Alignment">
            <LayoutEditorCard onClose={onClose} />
          </Section>
        )}
        <Section title={translateKey('instruction_recording.title')} isExperimental>
          <InstructionRecordingCard onClose={onClose} />
        </Section>
        <Section title="Shape Protection">
          <EmptyCellLock onSignInNeeded={onClose} />
        </Section>
      </DialogContent>
      <DialogActions>
        <Button onClick={onClose}>{translateKey('app.close')}</Button>
      </DialogActions>
    </Dialog>
  )
}

/** Omits the tools that wait for a tap on the grid, because the dialog covers it. */
function EdgeTools() {
  // The shift tools are passed on whole, because their `rows` and `columns` are switches for
  // wrapping and need no tap on the grid.
  return (
    <Box sx={{ display: 'flex', flexWrap: 'wrap', justifyContent: 'center', gap: 1 }}>
      <GridAddRemoveSection adds title={translateKey('grid_controls.add')} tools={edgesOf(useAddTools())} />
      <GridAddRemoveSection
        adds={false}
        title={translateKey('grid_controls.remove')}
        tools={edgesOf(useRemoveTools())}
      />
      <GridShiftSection title={translateKey('grid_controls.shift')} tools={useShiftTools()} />
    </Box>
  )
}

/**
 * `GridSection` fills the places of the missing `rows` and `columns` with empty spans, so the four
 * edge buttons keep their positions.
 */
const edgesOf = ({ top, bottom, left, right }: GridTools) => ({ top, bottom, left, right })

interface SectionProps {
  readonly title: string
  /** Marks the section as experimental. */
  readonly isExperimental?: boolean
  readonly children: ReactNode
}

function Section({ title, isExperimental = false, children }: SectionProps) {
  return (
    <Box component="section" sx={{ display: 'grid', gap: 1 }}>
      <Divider />
      <Typography component="h3" sx={{ ...besideBadge, fontWeight: 600 }}>
        {title}
        {isExperimental && <TestBadge />}
      </Typography>
      {children}
    </Box>
  )
}

/** Opens the layout editor, in which the user sets the stagger by hand. */
function LayoutEditorCard({ onClose }: GridControlsDialogProps) {
  // The dialog closes whether or not the gate was passed, since both the layout editor and a
  // sign-in need the space. Editing starts only with a profile.
  const edit = () => {
    const profile = passLoginGate()
    onClose()
    if (profile) startLayoutEditing()
  }
  return (
    <>
      <Box sx={besideBadge}>
        {translateKey('layout_editor.title')}
        <TestBadge />
      </Box>
      <Button fullWidth variant="outlined" startIcon={<Tune />} onClick={edit}>
        {translateKey('layout_editor.edit_button')}
      </Button>
      <Typography variant="body2" sx={{ color: 'text.secondary', fontStyle: 'italic' }}>
        {translateKey('layout_editor.description')}
      </Typography>
    </>
  )
}

/** Starts the recording of the user's own reading steps. */
function InstructionRecordingCard({ onClose }: GridControlsDialogProps) {
  // The dialog is closed before anything is asked, and it stays closed if the gate stops the
  // recording.
  const record = async () => {
    onClose()
    if (!passLoginGate()) return
    // Steps that were recorded for another grid size would refer to the wrong beads.
    if (pausedRecording()?.fits === false) await discardRecording()
    // Read again after the wait, because the old recording may still be there. If `fits` is still
    // false, nothing starts. Without a paused recording the value is undefined, which is not
    // false, so recording starts, just as it does when `fits` is true.
    if (pausedRecording()?.fits !== false) startRecording()
  }
  return (
    <>
      <Button fullWidth variant="outlined" startIcon={<FormatListNumbered />} onClick={record}>
        {translateKey('instruction_recording.record_button')}
      </Button>
      <Typography variant="body2" sx={{ color: 'text.secondary', fontStyle: 'italic' }}>
        {translateKey('instruction_recording.description')}
      </Typography>
    </>
  )
}

const TestBadge = () => (
  <Box component="span" sx={badge}>
    TEST
  </Box>
)

/**
 * This constant and `badge` stand below the components that use them. That works because they are
 * read during rendering, after the whole module has run.
 */
const besideBadge = { display: 'flex', alignItems: 'center', gap: 1 }

const badge = {
  paddingInline: '6px',
  borderRadius: 1,
  background: swatches.orange[300],
  color: '#000',
  fontSize: 10,
  fontWeight: 700,
  lineHeight: '16px',
}

/**
 * Unlike the layout and recording cards, this one leaves the dialog open after a successful
 * change, because the lock is a plain switch and nothing continues on the grid.
 */
function EmptyCellLock({ onSignInNeeded }: { readonly onSignInNeeded: () => void }) {
  const isLocked = useStore(emptyCellLockProvider)
  const toggle = () => {
    // Without a profile the store is not touched. The switch then stays where it was too, because
    // `checked` is read from the store, and the dialog closes through `onSignInNeeded`.
    if (passLoginGate()) emptyCellLockProvider.setState(!isLocked, true)
    else onSignInNeeded()
  }
  return (
    <Box>
      <Box sx={{ display: 'flex', alignItems: 'center', gap: 1 }}>
        {isLocked ? <Lock color="primary" /> : <LockOpen />}
        <FormControlLabel
          control={<Switch checked={isLocked} onChange={toggle} />}
          label={isLocked ? 'Empty cells locked' : 'Empty cells editable'}
        />
      </Box>
      {isLocked && <Typography variant="body2">💡 Tip: Eraser draws white when locked</Typography>}
    </Box>
  )
}

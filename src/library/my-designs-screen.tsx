/*
 * Shows the designs from the old preference list once the user's profile is loaded, and lets the
 * user open or delete them. The list is read when `MyDesigns` mounts and is afterwards replaced by
 * what a deletion returns. Opening first asks about unsaved work, then loads the design into the
 * editor, and only then leaves for the home page. Failures in loading, deleting and opening are
 * logged and shown as a message, while the page stays where it is.
 */
import Delete from '@mui/icons-material/DeleteOutlined'
import { Box, Card, CardActionArea, CircularProgress, IconButton, Typography } from '@mui/material'
import { useState } from 'react'
import { userProfileStream } from '../account/profile/profile-stream'
import { localIsoText } from '../basics/date-time'
import { confirmOtherDesign } from '../editor/screen/pattern-questions'
import { hasUnsavedWork } from '../editor/state/unsaved-work'
import type { DesignDocument } from '../model/design-document'
import { pieceOfDesign } from '../model/piece-of-design'
import { errorText, log, logError } from '../platform/log'
import { drawThumbnail } from '../services/draw-thumbnail'
import { PageBar } from '../ui/controls/page-bar'
import { translateKey } from '../ui/language/language'
import { showErrorMessage, showSuccessMessage } from '../ui/messages/messages'
import { goHomeReplacing } from '../ui/navigation'
import { AsyncPicture } from '../ui/pictures/async-picture'
import { englishView } from '../ui/theme'
import { useStore } from '../ui/use-store'
import { loadDesignIntoEditor } from './load-design-into-editor'
import { deleteMyDesign, includedPicture, loadMyDesigns } from './my-designs'

/** Designs of older versions, which are stored only on this device. */
export function MyDesignsScreen() {
  // `MyDesigns` mounts only with a loaded profile, so the stored list is not read before that.
  const { status } = useStore(userProfileStream)
  return (
    <>
      <PageBar title={translateKey('design_picker.title')} />
      <Box component="main" sx={{ ...englishView, maxWidth: 600, marginInline: 'auto', padding: 2 }}>
        {status === 'loaded' ? <MyDesigns /> : <WithoutProfile status={status} />}
      </Box>
    </>
  )
}

function WithoutProfile({ status }: { status: 'loading' | 'failed' | 'none' }) {
  return (
    <Centred>
      {status === 'loading' && <CircularProgress />}
      {status === 'failed' && 'Error loading user profile: it could not be reached.'}
      {status === 'none' && 'Please log in to see designs.'}
    </Centred>
  )
}

const Centred = ({ children }: { children: React.ReactNode }) => (
  <Box sx={{ display: 'grid', placeItems: 'center', minHeight: '50vh' }}>{children}</Box>
)

/**
 * One unreadable entry makes `loadMyDesigns` throw. The user then gets the message and an empty
 * list, not a part of the designs.
 */
function loadOrShowError(): DesignDocument[] {
  try {
    const designs = loadMyDesigns()
    log(`Loaded ${designs.length} designs`)
    return designs
  } catch (error) {
    return showFailure('Error loading designs: ', error) ?? []
  }
}

/**
 * Returns undefined so that a caller can continue with `?? []` in the same expression. The error's
 * text is appended directly, so `failure` has to end with a colon and a space.
 */
function showFailure(failure: string, error: unknown): undefined {
  logError(failure, error)
  showErrorMessage(failure + errorText(error))
}

function MyDesigns() {
  // Passed as a function and not called here, so React reads the storage for the initial state
  // only, not at each render.
  const [designs, setDesigns] = useState(loadOrShowError)
  // Ids serve as keys for the cards and their pictures, so designs without one are left out. They
  // remain in storage: deleting another design writes them back, unless name and date are the
  // same.
  const shown = designs.filter(({ id }) => id !== null)

  async function remove(design: DesignDocument) {
    try {
      // The result is read again from storage, so everything that was deleted along with this
      // design disappears too. If writing fails, the state is not touched and the cards stay.
      setDesigns(await deleteMyDesign(design))
      showSuccessMessage('Design deleted')
    } catch (error) {
      showFailure('Error deleting design: ', error)
    }
  }

  if (shown.length === 0) return <Centred>No designs found.</Centred>
  return shown.map((design) => <DesignCard key={design.id} design={design} onDelete={() => remove(design)} />)
}

async function open(design: DesignDocument) {
  // Without unsaved work there is nothing to ask. A refusal leaves both the editor and this page
  // as they are.
  if (hasUnsavedWork() && !(await confirmOtherDesign())) return
  try {
    // Has to finish before the page changes: if it fails, the user is still at the list and can
    // choose another design.
    await loadDesignIntoEditor(design)
    goHomeReplacing()
  } catch (error) {
    showFailure('Failed to load design: ', error)
  }
}

/**
 * The delete button lies beside the action area, not inside it, so a click on it does not open the
 * design as well.
 */
function DesignCard({ design, onDelete }: { design: DesignDocument; onDelete: () => void }) {
  // A picture included for this name comes first. The thumbnail is drawn only if there is none.
  const loadPicture = async () => (await includedPicture(design.name)) ?? drawThumbnail(pieceOfDesign(design))
  // The factor turns the milliseconds of `getTime` into microseconds. Further down, the first 19
  // characters keep the time to the second: "2020-01-01T08:30:00.000" is shown as "2020-01-01
  // 08:30:00".
  const createdAt = localIsoText(design.createdAt.getTime() * 1000)
  return (
    <Card elevation={3} sx={{ position: 'relative', marginBottom: 2, borderRadius: '16px' }}>
      <CardActionArea onClick={() => open(design)}>
        <Box sx={{ height: 200, border: 1, borderColor: 'divider' }}>
          <AsyncPicture pictureKey={design.id!} load={loadPicture} placeholder={null} fit="contain" />
        </Box>
        <Box sx={{ padding: 2, paddingInlineEnd: 8 }}>
          <Typography noWrap sx={{ fontSize: 16, fontWeight: 700 }}>
            {design.name}
          </Typography>
          <Typography noWrap color="textSecondary">
            {design.rows}×{design.columns}
          </Typography>
          <Typography noWrap color="textSecondary">
            {createdAt.slice(0, 19).replace('T', ' ')}
          </Typography>
        </Box>
      </CardActionArea>
      <IconButton
        aria-label={`${translateKey('app.delete')}: ${design.name}`}
        onClick={onDelete}
        sx={{ position: 'absolute', bottom: 16, right: 12 }}
      >
        <Delete />
      </IconButton>
    </Card>
  )
}

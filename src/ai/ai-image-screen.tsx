/*
 * Shows a dialog in which the user words a prompt, chooses what goes with it, has a picture
 * generated and keeps the result. Generate builds the prompt and hands it to `useGeneration`,
 * whose state decides whether the button, the waiting notice, the error or the result is shown.
 * The result is saved through `savePicture`, and the screen remembers which picture was saved.
 * That decides whether leaving needs a confirmation and whether Done still has to save. The
 * dialog's promise resolves when the screen calls `onClose`, with the kept picture or with
 * nothing.
 */
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Check from '@mui/icons-material/Check'
import Close from '@mui/icons-material/Close'
import Download from '@mui/icons-material/Download'
import ErrorOutline from '@mui/icons-material/ErrorOutlineOutlined'
import Refresh from '@mui/icons-material/Refresh'
import ZoomIn from '@mui/icons-material/ZoomIn'
import { Button, CircularProgress, Switch, TextField } from '@mui/material'
import { type ReactNode, useEffect, useId, useRef, useState } from 'react'
import type { Grid } from '../basics/grid'
import { convertToPng } from '../platform/device/picture-codec'
import { saveFile } from '../platform/device/save-file'
import { logError } from '../platform/log'
import { backdrop } from '../preview3d/backdrop'
import { IconPress } from '../ui/controls/icon-press'
import { classes, Press } from '../ui/controls/press'
import { fillPlaceholders, translateKey } from '../ui/language/language'
import { confirm } from '../ui/messages/confirm'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'
import { showErrorMessage, showSuccessMessage } from '../ui/messages/messages'
import { usePictureAddress } from '../ui/pictures/use-picture-address'
import { ZoomViewer } from '../ui/pictures/zoom-viewer'
import { aiErrorMessage } from './ai-error-message'
import styles from './ai-image-screen.module.css'
import { type AiImageBeadInfo, beadsForAi, composeFinalPrompt } from './free-prompt'
import { generateImageWithRetry, isImageModelConfigured } from './generative-image-service'
import aiColours from './product-editor/ai-colours.module.css'

/**
 * Backed by a plain ArrayBuffer and not a shared one, as the types require for building a Blob
 * from it.
 */
type Picture = Uint8Array<ArrayBuffer>

/**
 * Generates a picture from the user's own prompt. Resolves to the picture that the user kept, which is already saved on
 * the device by then.
 */
export const showAiImageDialog = (beads: readonly AiImageBeadInfo[], image: Picture) =>
  openDialog<Picture>((close) => <AiImageScreen beads={beads} image={image} onClose={close} />)

/** Called from the 3-D view of a design. */
export async function customAiPromptFrom3d(image: Picture, grid: Grid): Promise<void> {
  // Leaving without keeping a picture yields nothing, and then no message appears.
  if (await showAiImageDialog(beadsForAi(grid), image)) {
    showSuccessMessage('✨ AI image generated successfully!')
  }
}

/**
 * The result exists only after success and the message only after an error, so the screen has to
 * check `state` before it can read either.
 */
type Generation =
  | { readonly state: 'idle' }
  | { readonly state: 'loading' }
  | { readonly state: 'success'; readonly result: Picture }
  | { readonly state: 'error'; readonly message: string }

/**
 * Fills the field at the start, so that the user can generate without typing.
 */
const defaultPrompt = 'Place this jewelry on a female model with realistic look'

interface AiImageScreenProps {
  /**
   * An empty list hides the switch for the beads.
   */
  readonly beads: readonly AiImageBeadInfo[]
  /**
   * Shown as the original in any case, but sent to the model only while its switch is on.
   */
  readonly image: Picture
  /**
   * Called with the picture when the user is done, and without an argument when the user leaves.
   */
  readonly onClose: (kept?: Picture) => void
}

function AiImageScreen({ beads, image, onClose }: AiImageScreenProps) {
  const id = useId()
  // Lets the retry button put the cursor back into the prompt.
  const field = useRef<HTMLTextAreaElement>(null)
  const [prompt, setPrompt] = useState(defaultPrompt)
  const [includesImage, setIncludesImage] = useState(true)
  const [includesBeads, setIncludesBeads] = useState(false)
  const { generation, generate, fail, reset } = useGeneration()
  const isLoading = generation.state === 'loading'
  const original = usePictureAddress(image)
  // Compared by identity with the current result. A newly generated picture is another array, so
  // it counts as unsaved without this state being cleared.
  const [saved, setSaved] = useState<Picture>()
  const leave = async () => {
    // While loading, or with a result that was not saved, leaving asks first. When idle, after an
    // error, or once the result was saved, the dialog closes at once.
    const wouldLoseResult = isLoading || (generation.state === 'success' && generation.result !== saved)
    if (!wouldLoseResult || (await confirmLeaving())) onClose()
  }
  const startAiGeneration = () => {
    // The check has to look at the typed text. With beads switched on, the composed prompt
    // contains their list and would not be blank even if the user typed nothing.
    if (!prompt.trim()) return fail('Please enter a prompt')
    // Nothing waits for the promise, because success and failure both arrive through `generation`.
    void generate(composeFinalPrompt(prompt, includesBeads ? beads : []), includesImage ? image : undefined)
  }

  return (
    <Dialog
      fullWidth
      aria-labelledby={id}
      onClose={leave}
      className={aiColours.colours}
      sx={{ '& .MuiDialog-container': { alignItems: 'end' } }}
      slotProps={{ paper: { sx: panel } }}
    >
      <header className={styles.header}>
        <AutoAwesome />
        <h2 id={id} className={styles.title}>
          {translateKey('ai_image.title')}
        </h2>
        <IconPress icon={<Close />} label={translateKey('app.close')} onClick={leave} />
      </header>
      <div className={styles.body}>
        {!isImageModelConfigured() && (
          <div role="note" className={styles.note}>
            {translateKey('ai_editor.not_configured')}
          </div>
        )}
        <h3 className={styles.heading}>{translateKey('ai_image.original')}</h3>
        <img
          className={classes(styles.picture, styles.original)}
          style={{ background: `linear-gradient(${backdrop.above}, ${backdrop.below})` }}
          src={original}
          alt=""
        />
        <TextField
          multiline
          minRows={2}
          maxRows={6}
          margin="dense"
          inputRef={field}
          label={translateKey('ai_image.prompt_label')}
          placeholder={translateKey('ai_image.prompt_hint')}
          value={prompt}
          disabled={isLoading}
          onChange={(event) => setPrompt(event.target.value)}
        />
        <Option
          name="include_image"
          hint={translateKey('ai_image.include_image_hint')}
          checked={includesImage}
          disabled={isLoading}
          onChange={setIncludesImage}
        />
        {beads.length > 0 && (
          <Option
            name="include_bead_info"
            hint={fillPlaceholders(translateKey('ai_image.include_bead_info_hint'), { count: beads.length })}
            checked={includesBeads}
            disabled={isLoading}
            onChange={setIncludesBeads}
          />
        )}
        {generation.state === 'success' && (
          <Result
            picture={generation.result}
            isSaved={generation.result === saved}
            onSaved={setSaved}
            onDone={onClose}
          />
        )}
      </div>
      {generation.state === 'error' && (
        <div role="alert" className={styles.error}>
          <ErrorOutline />
          <span className={styles.words}>{generation.message}</span>
          <Button
            color="error"
            startIcon={<Refresh />}
            onClick={() => {
              // Retry sends nothing. It removes the error and returns to the prompt, so that the
              // user can change it before pressing Generate again.
              reset()
              field.current?.focus()
            }}
          >
            {translateKey('common.retry')}
          </Button>
        </div>
      )}
      <footer className={styles.footer}>
        {isLoading ? (
          <div role="status" className={styles.generating}>
            <CircularProgress size={32} sx={{ color: 'var(--ai-text)' }} />
            <span className={styles.words}>
              <b>{translateKey('ai_image.generating')}</b>
              <small>{translateKey('ai_image.wait_message')}</small>
            </span>
            <Button onClick={reset}>{translateKey('ai_image.stop')}</Button>
          </div>
        ) : (
          <Button
            fullWidth
            variant="contained"
            startIcon={<AutoAwesome />}
            disabled={!isImageModelConfigured()}
            onClick={startAiGeneration}
            sx={{ minHeight: 48, borderRadius: 6, '&:enabled': { background: 'var(--ai)', color: '#fff' } }}
          >
            {translateKey('ai_image.generate')}
          </Button>
        )}
      </footer>
    </Dialog>
  )
}

/** Generating a picture takes minutes, so a stray tap must not discard one. */
const confirmLeaving = () =>
  confirm({
    title: translateKey('ai_image.leave_title'),
    text: translateKey('ai_image.leave_message'),
    action: translateKey('ai_image.leave_action'),
    danger: true,
  })

/**
 * Forms a sheet that sits at the bottom edge, together with the container's `alignItems`. Without
 * `maxHeight: 'none'`, the dialog's own limit could cut the height below 90dvh. The bottom padding
 * keeps the footer clear of a phone's home indicator.
 */
const panel = {
  width: '100%',
  maxWidth: 600,
  height: '90dvh',
  maxHeight: 'none',
  margin: 0,
  borderRadius: '24px 24px 0 0',
  paddingBottom: 'env(safe-area-inset-bottom)',
}

/** Sends one request to the image model at a time. It is aborted when the component unmounts. */
function useGeneration() {
  const [generation, setGeneration] = useState<Generation>({ state: 'idle' })
  // A ref, because a new controller needs no new render and the cleanup below must find the latest
  // one.
  const request = useRef<AbortController>(null)
  // Reads the ref at unmount and not at mount, so it aborts the request that was started last.
  useEffect(() => () => request.current?.abort(), [])

  const fail = (message: string) => setGeneration({ state: 'error', message })
  // Does not abort an earlier request itself. It relies on the screen, which replaces the Generate
  // button with Stop while one is loading.
  async function generate(prompt: string, picture?: Picture) {
    // Each request has its own controller. If the user stops and starts again, the old call still
    // sees its own aborted signal and leaves the state of the new one alone.
    const controller = new AbortController()
    request.current = controller
    const { signal } = controller
    setGeneration({ state: 'loading' })
    try {
      const result = await generateImageWithRetry({ prompt, picture }, signal)
      // An answer may still arrive after the user stopped. It is dropped, because the state is
      // idle again by then or belongs to a newer request.
      if (!signal.aborted) setGeneration({ state: 'success', result })
    } catch (error) {
      // Aborting also makes the request fail, and the user who stopped it should not read that as
      // an error.
      if (!signal.aborted) fail(aiErrorMessage(error))
    }
  }
  const reset = () => {
    // Has no effect on a request that is already finished, so the retry button can use this
    // function too.
    request.current?.abort()
    setGeneration({ state: 'idle' })
  }
  return { generation, generate, fail, reset }
}

interface OptionProps {
  /**
   * Completes the translation key: "include_image" is looked up as "ai_image.include_image".
   */
  readonly name: 'include_image' | 'include_bead_info'
  readonly hint: string
  readonly checked: boolean
  readonly disabled: boolean
  readonly onChange: (checked: boolean) => void
}

function Option({ name, hint, checked, disabled, onChange }: OptionProps) {
  // Ties the label to the switch, so that a tap on the words toggles it as well.
  const id = useId()
  return (
    <label htmlFor={id} className={styles.option}>
      <span>
        {translateKey(`ai_image.${name}`)}
        <small>{hint}</small>
      </span>
      <Switch id={id} checked={checked} disabled={disabled} onChange={(_, isOn) => onChange(isOn)} />
    </label>
  )
}

interface ResultProps {
  readonly picture: Picture
  /**
   * True once this very picture was saved, which lets Done skip a second save.
   */
  readonly isSaved: boolean
  readonly onSaved: (picture: Picture) => void
  readonly onDone: (kept: Picture) => void
}

function Result({ picture, isSaved, onSaved, onDone }: ResultProps) {
  const address = usePictureAddress(picture)
  const [isZoomed, setZoomed] = useState(false)
  // Tells the screen about the saved picture only on success. The answer lets each button decide
  // whether to go on, so after a failure Done leaves the dialog open.
  const save = async () => {
    const isDone = await savePicture(picture)
    if (isDone) onSaved(picture)
    return isDone
  }
  // The same button appears outlined below the picture and filled in the zoomed view. It saves
  // again on each press, even if the picture was saved before.
  const downloadButton = (look: 'outlined' | 'contained'): ReactNode => (
    <Button
      variant={look}
      color={look === 'contained' ? 'success' : 'primary'}
      startIcon={<Download />}
      onClick={async () => {
        // Only success is announced here, because `savePicture` shows its own message on failure.
        if (await save()) showSuccessMessage(translateKey('ai_image.download_success'))
      }}
    >
      {translateKey('common.download')}
    </Button>
  )
  return (
    <>
      <h3 className={styles.heading}>{translateKey('ai_image.result')}</h3>
      <Press
        className={styles.result}
        aria-label={translateKey('ai_image.tap_to_view')}
        onClick={() => setZoomed(true)}
      >
        <img
          className={styles.picture}
          src={address}
          alt=""
          onLoad={({ currentTarget }) =>
            currentTarget.scrollIntoView({ behavior: 'smooth', block: 'center' })
          }
        />
        <span className={styles.badge}>
          <ZoomIn />
          {translateKey('ai_image.tap_to_view')}
        </span>
      </Press>
      <div className={styles.resultActions}>
        {downloadButton('outlined')}
        <Button
          variant="contained"
          color="success"
          startIcon={<Check />}
          onClick={async () => (isSaved || (await save())) && onDone(picture)}
        >
          {translateKey('common.done')}
        </Button>
      </div>
      {isZoomed && address && (
        <ZoomViewer address={address} alt={translateKey('ai_image.result')} onClose={() => setZoomed(false)}>
          {downloadButton('contained')}
        </ZoomViewer>
      )}
    </>
  )
}

/**
 * Turns a failure into a logged error, a message for the user and `false`, so that callers need no
 * error handling of their own.
 */
async function savePicture(picture: Picture): Promise<boolean> {
  try {
    // Converting makes the bytes agree with the file name and type below, whatever image format
    // the model answered with.
    const bytes = await convertToPng(new Blob([picture]))
    // The time in milliseconds gives repeated downloads different names.
    saveFile({ name: `orvane_ai_jewelry_${Date.now()}.png`, type: 'image/png', bytes })
    return true
  } catch (error) {
    logError('[AI_DIALOG] Download error: ', error)
    showErrorMessage(translateKey('ai_image.download_error'))
    return false
  }
}

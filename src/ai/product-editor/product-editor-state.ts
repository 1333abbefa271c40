import { perObject } from '../../basics/per-object'
import { createStore, type Store } from '../../basics/store'
import { isSignedIn, signedInUser } from '../../platform/cloud/session'
import { saveFile } from '../../platform/device/save-file'
import { log, logError } from '../../platform/log'
import { whenOwnerLeaves } from '../../platform/storage/own-entries'
import { type ShareHost, saveImageAndShare } from '../../services/save-and-share'
import { addWatermark } from '../../services/watermark'
import { translateKey } from '../../ui/language/language'
import { showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { isOnPage, pushNamedRoute, routeQueryParameters } from '../../ui/navigation'
import { aiErrorMessage } from '../ai-error-message'
import { generateImageWithRetry } from '../generative-image-service'
import { type SourcePicture, sourcePicture } from '../source-picture'
import {
  type AiModelGender,
  type AiProductType,
  type AiSceneStyle,
  ageGroups,
  defaultChoices,
  genderLabels,
  hardwareLabels,
  type ProductChoices,
  productTypeLabels,
  sceneLabels,
  skinTones,
} from './product-choices'
import { composeProductPrompt } from './product-prompt'
import { measuredSize } from './product-size'

export interface ProductEditorState {
  /** The picture with which the wizard was opened. */
  readonly openedWith: SourcePicture
  readonly source: SourcePicture
  readonly choices: ProductChoices
  readonly result: Uint8Array<ArrayBuffer> | null
  /** The last result that was saved on the device. */
  readonly savedResult: Uint8Array<ArrayBuffer> | null
  /** True until the user has seen the result. Set again when the wizard closes with an unsaved result. */
  readonly isResultNew: boolean
  readonly isGenerating: boolean
  readonly isSharing: boolean
  /** The reason why the last attempt failed. */
  readonly errorMessage: string | null
}

/** The state of one product picture. It is kept when the wizard closes, so that the result can be shown later. */
export type ProductEditor = Store<ProductEditorState>

/** Used after a reload, until the user chooses a picture. */
const noPicture: SourcePicture = { picture: new Uint8Array() }

const editorOf = perObject(
  (source: SourcePicture): ProductEditor =>
    createStore<ProductEditorState>({
      openedWith: source,
      source,
      choices: { ...defaultChoices, ...measuredSize(source) },
      result: null,
      savedResult: null,
      isResultNew: false,
      isGenerating: false,
      isSharing: false,
      errorMessage: null,
    }),
)

export const editorOfPicture = (source: SourcePicture | null) => editorOf(source ?? noPicture)

export const hasPicture = ({ source }: ProductEditorState) => source.picture.length > 0

export const isTypeStepComplete = (state: ProductEditorState) =>
  hasPicture(state) && (state.choices.productType !== 'other' || state.choices.customType.trim() !== '')

/** The same as for the first page, because the scene page always has a selection. */
export const isStyleStepComplete = isTypeStepComplete

export const canGenerate = (state: ProductEditorState) =>
  isStyleStepComplete(state) && (!state.choices.useOnlyMyPrompt || state.choices.notes.trim() !== '')

export function changeChoices(editor: ProductEditor, choices: Partial<ProductChoices>): void {
  editor.setState((state) => ({ choices: { ...state.choices, ...choices } }))
}

/** Hardware depends on the type of piece, so it is reset. */
export const selectProductType = (editor: ProductEditor, productType: AiProductType) =>
  changeChoices(editor, { productType, hardware: 'none' })

/** The boutique is the only scene without a person. */
export function selectScene(editor: ProductEditor, scene: AiSceneStyle): void {
  changeChoices(editor, { scene })
  if (scene === 'productShowcaseBoutique') selectGender(editor, 'none')
  else if (editor.getState().choices.gender === 'none') selectGender(editor, 'female')
}

export function selectGender(editor: ProductEditor, gender: AiModelGender): void {
  const { skinTone = 'medium', ageGroup = 'adult' } = editor.getState().choices
  changeChoices(
    editor,
    gender === 'none' ? { gender, skinTone: undefined, ageGroup: undefined } : { gender, skinTone, ageGroup },
  )
}

export function changeSourceImage(editor: ProductEditor, picture: Uint8Array<ArrayBuffer>): void {
  const source: SourcePicture = { picture }
  editor.setState({ source, result: null, isResultNew: false, errorMessage: null })
  changeChoices(editor, measuredSize(source))
}

function logChoices({ productType, scene, gender, ageGroup, skinTone, hardware }: ProductChoices): void {
  const lines = {
    Product: productTypeLabels[productType],
    Scene: sceneLabels[scene],
    Gender: genderLabels[gender],
    'Age Range': ageGroup ? ageGroups[ageGroup].label : 'Not specified',
    'Skin Tone': skinTone ? skinTones[skinTone].label : 'Not specified',
    Accessory: hardwareLabels[hardware],
  }
  for (const [name, value] of Object.entries(lines)) log(`[AI_EDITOR_V3] ${name}: ${value}`)
}

/**
 * How long a message about the result is shown, in seconds. After minutes of waiting, the user may be looking
 * elsewhere.
 */
const resultMessageSeconds = 15

/** Requests a picture from the image model. If the user has left the wizard by then, a message reports the result. */
export async function generateProductImage(editor: ProductEditor): Promise<void> {
  const { choices, source, isGenerating } = editor.getState()
  if (isGenerating || !canGenerate(editor.getState())) return
  if (!isSignedIn()) {
    showMessage(translateKey('ai_editor.login_required'))
    return
  }
  const userId = signedInUser()?.uid
  editor.setState({ isGenerating: true, errorMessage: null })
  logChoices(choices)
  try {
    const prompt = composeProductPrompt(choices, source.stitch)
    const picture = await generateImageWithRetry({ prompt, picture: source.picture })
    const result = await addWatermark(picture, { fontSize: 12, logoWidth: 45 })
    // The result is dropped when the source picture or the signed-in user has changed in the meantime.
    if (editor.getState().source !== source || signedInUser()?.uid !== userId) return
    editor.setState({ result, isResultNew: true })
    if (!isOpen(editor)) announceResult(editor)
  } catch (error) {
    logError('[AI_EDITOR_V3] Error: ', error)
    const errorMessage = aiErrorMessage(error)
    editor.setState({ errorMessage })
    // The scene page shows the error itself.
    if (!isOpen(editor) || routeQueryParameters().get('step') !== '1')
      showMessage(errorMessage, { tone: 'red', seconds: resultMessageSeconds })
  } finally {
    editor.setState({ isGenerating: false })
  }
}

const isOpen = (editor: ProductEditor) =>
  isOnPage('aiProductEditor') && editorOfPicture(sourcePicture.getState()) === editor

/** The picture with which a wizard was opened that closed before its result was saved. Null when there is none. */
export const unsavedResult = createStore<SourcePicture | null>(null)

whenOwnerLeaves({
  forget() {
    editorOfPicture(sourcePicture.getState()).setState({ result: null })
    sourcePicture.setState(null, true)
    unsavedResult.setState(null, true)
  },
})

function announceResult(editor: ProductEditor): void {
  unsavedResult.setState(editor.getState().openedWith, true)
  const action = { label: translateKey('ai_editor.look'), run: showUnsavedResult }
  showMessage(translateKey('ai_editor.ready'), { tone: 'green', seconds: resultMessageSeconds, action })
}

export function showUnsavedResult(): void {
  sourcePicture.setState(unsavedResult.getState(), true)
  if (!isOnPage('aiProductEditor')) pushNamedRoute('aiProductEditor')
}

/** Called when the wizard closes. An unsaved result is kept, and a message leads back to it. */
export function keepUnsavedResult(editor: ProductEditor): void {
  const { isGenerating, result, savedResult } = editor.getState()
  if (!isSignedIn()) return
  if (result && result !== savedResult) {
    editor.setState({ isResultNew: true })
    announceResult(editor)
  }
  if (isGenerating) showMessage(translateKey('ai_editor.made_meanwhile'), { tone: 'purple' })
}

export function markResultSeen(editor: ProductEditor): void {
  editor.setState({ isResultNew: false })
  if (unsavedResult.getState() === editor.getState().openedWith) unsavedResult.setState(null, true)
}

const fileName = ({ choices }: ProductEditorState) => `orvane_ai_${choices.productType}_${Date.now()}`

/** Saves the result on the device. */
export function saveResult(editor: ProductEditor): void {
  const state = editor.getState()
  if (!state.result) return
  saveFile({ name: `${fileName(state)}.png`, type: 'image/png', bytes: state.result })
  editor.setState({ savedResult: state.result })
  showSuccessMessage(translateKey('export.saved_to_device'))
}

export async function shareResult(editor: ProductEditor, host: ShareHost): Promise<void> {
  const state = editor.getState()
  if (!state.result || state.isSharing) return
  editor.setState({ isSharing: true })
  try {
    await saveImageAndShare(
      {
        name: fileName(state),
        png: state.result,
        title: 'My Bead Jewelry Design',
        text: 'I designed this with Orvane - Design your own bead jewelry!',
      },
      host,
    )
    editor.setState({ savedResult: state.result })
  } finally {
    editor.setState({ isSharing: false })
  }
}

import type { ImageModelRequest } from '../platform/cloud/cloud'
import { cloud } from '../platform/cloud/current-cloud'
import { withDeadline } from '../platform/cloud/deadline'
import { linkedAbort } from '../platform/linked-abort'
import { log, logError } from '../platform/log'
import { readRemoteConfigString } from '../services/remote-config'

/** The model starts from the picture. Without one, it uses only the prompt. */
type ImageRequest = Pick<ImageModelRequest, 'prompt' | 'picture'>

const timeoutSeconds = 60
const secondsBeforeRetry = [2, 4]

/** False without a Firebase project. Check this before the user has to choose anything. */
export const isImageModelConfigured = (): boolean => cloud().imageModel.isConfigured

/** Loads what the first request needs, so that it is answered sooner. */
export async function setUpModel(): Promise<void> {
  if (isImageModelConfigured()) await cloud().imageModel.prepare()
}

export function resolveModelId(): string {
  try {
    return readRemoteConfigString('gemini_ai_model') || 'gemini-3-pro-image-preview'
  } catch (error) {
    logError('[GEMINI] Failed to get model from remote config: ', error)
    return 'gemini-3-pro-image-preview'
  }
}

/**
 * Returns the picture that the model makes. Tries three times, for about three minutes in all, and then throws the last
 * error, which `aiErrorMessage` translates for the user. The signal aborts the request.
 */
export async function generateImageWithRetry(
  request: ImageRequest,
  signal?: AbortSignal,
): Promise<Uint8Array<ArrayBuffer>> {
  if (!isImageModelConfigured()) throw new Error('Firebase not initialized. Connect a project first.')
  if (!request.prompt.trim()) throw new Error('Prompt cannot be empty')
  for (let attempt = 0; ; attempt += 1) {
    signal?.throwIfAborted()
    log(`[GEMINI] Attempt ${attempt + 1} of ${secondsBeforeRetry.length + 1}`)
    try {
      return await generateImageOnce(request, signal)
    } catch (error) {
      signal?.throwIfAborted()
      logError('[GEMINI] Error during image editing: ', error)
      if (attempt === secondsBeforeRetry.length) throw error
    }
    await new Promise((resolve) => setTimeout(resolve, secondsBeforeRetry[attempt] * 1000))
  }
}

async function generateImageOnce(
  { prompt, picture }: ImageRequest,
  signal?: AbortSignal,
): Promise<Uint8Array<ArrayBuffer>> {
  const controller = linkedAbort(signal)
  const pendingAnswer = cloud().imageModel.generate({
    model: resolveModelId(),
    prompt,
    picture: picture?.length ? picture : undefined,
    signal: controller.signal,
  })
  const answer = await withDeadline(pendingAnswer, timeoutSeconds)
  if (answer === 'late') {
    controller.abort()
    throw new DOMException(`Request timed out after ${timeoutSeconds} seconds`, 'TimeoutError')
  }
  const { pictures, text } = answer
  if (pictures.length > 0) return pictures[0]
  throw new Error(
    text
      ? `No image generated. Gemini response: ${text}`
      : 'No image was generated. Try rephrasing your prompt with explicit image generation instructions.',
  )
}

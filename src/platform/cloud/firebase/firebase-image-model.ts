/*
 * Requests pictures from a generative model through the Firebase AI SDK. A call sends the prompt,
 * followed by the given picture as PNG data if there is one, and returns the decoded pictures
 * together with the text of the answer. Errors of the SDK are turned into cloud errors with new
 * messages, while other errors pass through unchanged.
 */
import type { AIError, Part } from 'firebase/ai'
import type { FirebaseApp } from 'firebase/app'
import { decodeBase64, encodeBase64 } from '../../../basics/base64'
import type { ImageModel } from '../cloud'
import { CloudError, ConnectionLost } from '../cloud-error'

export function firebaseImageModel(app: FirebaseApp, testServer?: string): ImageModel {
  // The SDK is imported on demand, so it is not part of the first load. A call to `prepare`
  // fetches it early, and `generate` then gets the same module at once.
  const library = () => import('firebase/ai')
  return {
    isConfigured: true,
    prepare: async () => void (await library()),
    async generate({ model, prompt, picture, signal }) {
      const { AIError, getAI, getGenerativeModel, GoogleAIBackend, ResponseModality } = await library()
      const imageModel = getGenerativeModel(getAI(app, { backend: new GoogleAIBackend() }), {
        model,
        generationConfig: {
          temperature: 1,
          topP: 0.95,
          topK: 64,
          responseModalities: [ResponseModality.TEXT, ResponseModality.IMAGE],
        },
      })
      const pictures: Part[] = picture
        ? [{ type: 'inlineData', inlineData: { mimeType: 'image/png', data: encodeBase64(picture) } }]
        : []
      try {
        const { response } = await imageModel.generateContent([prompt, ...pictures], {
          signal,
          baseUrl: testServer,
        })
        // An answer without pictures gives an empty list, not an error.
        return {
          pictures: (response.inlineDataParts() ?? []).map(({ inlineData }) => decodeBase64(inlineData.data)),
          text: response.text(),
        }
      } catch (error) {
        throw error instanceof AIError ? toImageModelError(error) : error
      }
    },
  }
}

const errorsByStatus: Readonly<Record<number, readonly [code: string, message: string]>> = {
  401: ['unauthenticated', 'The image model is unauthorized.'],
  403: ['permission-denied', 'The image model is unauthorized.'],
  429: ['resource-exhausted', 'The quota of the image model is used up.'],
}

/** Replaces the SDK's messages, because they contain addresses of the project. */
function toImageModelError({ code, customErrorData }: AIError): CloudError {
  if (code === 'error') return new ConnectionLost()
  if (code === 'response-error') return new CloudError('refused', 'No image: the model refused the request.')
  // An error without a status counts as 0, which has no entry in the table, so it gets the general
  // message. A 429 becomes 'resource-exhausted'.
  const status = customErrorData?.status ?? 0
  const refused = errorsByStatus[status]
  return refused
    ? new CloudError(...refused)
    : new CloudError(code, `The image model failed: ${code} ${status}`)
}

import type { Part } from 'firebase/ai'
import type { FirebaseApp } from 'firebase/app'
import { decodeBase64, encodeBase64 } from '../../../basics/base64'
import type { ImageModel } from '../cloud'
import { withCloudErrors } from './firebase-error'

export function firebaseImageModel(app: FirebaseApp, testServer?: string): ImageModel {
  return {
    async generate({ model, prompt, picture, signal }) {
      const { getAI, getGenerativeModel, GoogleAIBackend, ResponseModality } = await import('firebase/ai')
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
      const { response } = await withCloudErrors(() =>
        imageModel.generateContent([prompt, ...pictures], { signal, baseUrl: testServer }),
      )
      return {
        pictures: (response.inlineDataParts() ?? []).map(({ inlineData }) => decodeBase64(inlineData.data)),
        text: response.text(),
      }
    },
  }
}

/*
 * Answers HTTP requests in the shape of an image model, without drawing. The model name in the
 * address decides the reply: a few names lead to fixed replies without a picture, and for others
 * the server sends back what the request contained, so that a test can read from the reply what
 * was sent.
 */
import type { ServerResponse } from 'node:http'
import { text } from 'node:stream/consumers'
import { listen } from './listen'

/** Models that return no picture, by name. */
const modelsWithoutPicture: Readonly<Record<string, (response: ServerResponse) => void>> = {
  refusing: (response) => answer(response, { promptFeedback: { blockReason: 'SAFETY' } }),
  talking: (response) => answerWith(response, [{ text: 'What a lovely bracelet!' }]),
  exhausted: (response) => {
    response.statusCode = 429
    answer(response, { error: { message: 'Resource has been exhausted.' } })
  },
}

/** Draws nothing: returns the picture of the request, and its parameters as text. */
export function startImageModelServer(): Promise<string> {
  return listen(async (request, response) => {
    const { contents, generationConfig } = JSON.parse(await text(request))
    // An address with "models/talking:" gives "talking". The colon is needed for a match.
    const model = request.url?.match(/models\/([\w-]+):/)?.[1] ?? ''
    if (modelsWithoutPicture[model]) return modelsWithoutPicture[model](response)
    const [prompt, ...pictures] = contents[0].parts
    const { temperature, topP, topK, responseModalities } = generationConfig
    // join() writes undefined as nothing: the prompt "a" without a temperature and with a topP of
    // 0.9 begins with "a", two spaces and "0.9".
    const words = [prompt.text, temperature, topP, topK, ...responseModalities].join(' ')
    answerWith(response, [{ text: words }, ...pictures])
  })
}

const answerWith = (response: ServerResponse, parts: readonly unknown[]) =>
  answer(response, { candidates: [{ index: 0, finishReason: 'STOP', content: { role: 'model', parts } }] })

function answer(response: ServerResponse, content: unknown): void {
  response.setHeader('content-type', 'application/json')
  response.end(JSON.stringify(content))
}

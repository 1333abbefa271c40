import { text } from 'node:stream/consumers'
import { listen } from './listen'

/** Draws nothing: its picture is the one it was sent, and its words say what it was asked. */
export function startImageModelServer(): Promise<string> {
  return listen(async (request, response) => {
    const { contents, generationConfig } = JSON.parse(await text(request))
    const [prompt, ...pictures] = contents[0].parts
    const { temperature, topP, topK, responseModalities } = generationConfig
    const words = [prompt.text, temperature, topP, topK, ...responseModalities].join(' ')
    const content = { role: 'model', parts: [{ text: words }, ...pictures] }
    response.setHeader('content-type', 'application/json')
    response.end(JSON.stringify({ candidates: [{ index: 0, finishReason: 'STOP', content }] }))
  })
}

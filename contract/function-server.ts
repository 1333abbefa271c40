import { text } from 'node:stream/consumers'
import { listen } from './listen'

/** The function "echo" returns its input. Every other function fails with the message in its input. */
export function startFunctionServer(): Promise<string> {
  return listen(async (request, response) => {
    const [, , region, name] = request.url!.split('/')
    const { data } = JSON.parse(await text(request))
    response.setHeader('content-type', 'application/json')
    if (name === 'echo') return response.end(JSON.stringify({ result: { region, data } }))
    const error = { status: 'NOT_FOUND', message: data.message }
    response.writeHead(404).end(JSON.stringify({ error }))
  })
}

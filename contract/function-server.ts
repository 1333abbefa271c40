import { text } from 'node:stream/consumers'
import { listen } from './listen'

/** "echo" answers what it was asked. Every other function refuses, with the message it was given. */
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

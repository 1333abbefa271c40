/*
 * Makes one lasting conversation out of separate HTTP requests. `begin` answers the first one with
 * the channel's id; later requests go to `answer`, which passes posted messages to the stream,
 * keeps a GET open as the way back, or ends the stream. What `send` gets is numbered and kept
 * until the browser confirms it, so messages survive the gap between two long answers.
 */
import { randomUUID } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Stream } from './document-streams'

/**
 * A two-way stream over plain HTTP, as Google's browser libraries speak it: the browser posts its messages,
 * and one long answer carries back numbered ones.
 */
export interface WebChannel {
  readonly id: string
  begin(response: ServerResponse, body: string): void
  answer(request: IncomingMessage, response: ServerResponse, url: URL, body: string): void
  send(data: unknown): void
}

/**
 * The length stands before the text, so the browser can cut a running answer into messages: 14, a
 * line break, then [[1,["noop"]]].
 */
const chunk = (content: unknown) => {
  const text = JSON.stringify(content)
  return `${text.length}\n${text}`
}

export function openWebChannel(openStream: (channel: WebChannel) => Stream): WebChannel {
  let lastNumber = 0
  let unconfirmed: [number, unknown][] = []
  let back: ServerResponse | null = null
  /** The browser wants each answer ended, since something on the way holds back unfinished ones. */
  let endsEachAnswer = false

  // The form holds `count` messages under the names req0___data__, req1___data__ and so on.
  function deliver(body: string) {
    const form = new URLSearchParams(body)
    for (let index = 0; index < Number(form.get('count')); index += 1)
      stream.receive(JSON.parse(form.get(`req${index}___data__`)!) as never)
  }

  function listenBack(response: ServerResponse, url: URL) {
    const confirmed = Number(url.searchParams.get('AID'))
    // AID is the last number that the browser has received. With 3, 4 and 5 waiting, an AID of 4
    // leaves only 5 to be sent again.
    unconfirmed = unconfirmed.filter(([number]) => number > confirmed)
    endsEachAnswer = url.searchParams.get('CI') === '1'
    back = response
    response.on('close', () => {
      // An older answer may close after a newer one has taken its place, which must then stay.
      if (back === response) back = null
    })
    if (unconfirmed.length > 0) write(unconfirmed)
    else if (!endsEachAnswer) channel.send(['noop'])
  }

  function write(messages: readonly [number, unknown][]) {
    // With no answer open, the message stays among the unconfirmed ones until the browser listens
    // again.
    back?.write(chunk(messages))
    if (!endsEachAnswer) return
    back?.end()
    back = null
  }

  const channel: WebChannel = {
    id: randomUUID(),

    begin(response, body) {
      // Message 0 carries the id that the browser names as SID from now on.
      response.end(chunk([[0, ['c', channel.id, '', 8, 12, 30_000]]]))
      deliver(body)
    },

    answer(request, response, url, body) {
      if (url.searchParams.get('TYPE') === 'terminate') {
        stream.end()
        response.end()
      } else if (request.method === 'POST') {
        deliver(body)
        response.end(chunk([back ? 1 : 0, lastNumber, 0]))
      } else listenBack(response, url)
    },

    send(data) {
      lastNumber += 1
      const message: [number, unknown] = [lastNumber, data]
      unconfirmed.push(message)
      write([message])
    },
  }
  // Opened last, because the stream needs the finished channel to send through.
  const stream = openStream(channel)
  return channel
}

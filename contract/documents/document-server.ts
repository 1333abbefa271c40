/*
 * Answers the Firestore SDK over HTTP from a single `DocumentStore`. Requests for a Listen or
 * Write channel lead to a web channel, kept by its id, whose stream works on the store; other
 * requests are single calls, named by the word after the last colon of the path. Because both ways
 * share the store, a commit by either reaches the open listen streams. Errors of single calls
 * become JSON with a matching HTTP code.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { text } from 'node:stream/consumers'
import type { Visitor } from '../../src/platform/cloud/local/access-rules'
import { listen } from '../listen'
import { DocumentStore, pathOf, Refusal, type WireWrite } from './document-store'
import { openListenStream, openWriteStream, type Stream } from './document-streams'
import { openWebChannel, type WebChannel } from './web-channel'
import { fromWireQuery, type WireQuery } from './wire-query'

/** Who asks when no account server has named anybody. */
export const testerUid = 'tester'

/** Stands in for Firestore: the browser build of the SDK speaks with it as with the real one. */
export async function startDocumentServer(): Promise<string> {
  const store = new DocumentStore()
  const channels = new Map<string, WebChannel>()

  // Only a write stream gets a way to fail as a whole. A listen stream reports an error for the
  // target concerned and goes on with its others.
  function openStream(kind: string, visitor: Visitor, channel: WebChannel): Stream {
    const send = (message: object) => channel.send([message])
    return kind === 'Write'
      ? openWriteStream(store, visitor, send, (error) => channel.send([problemOf(error)]))
      : openListenStream(store, visitor, send)
  }

  function answerOnce(method: string, name: string, visitor: Visitor, question: Question): object {
    switch (method) {
      case 'commit':
        return store.commit(visitor, question.writes)
      case 'batchGet':
        // A missing document is answered by its name instead of being left out, so the SDK can
        // tell which of its questions found nothing.
        return question.documents!.map((document) => {
          const found = store.read(visitor, document)
          return { readTime: store.now(), ...(found ? { found } : { missing: document }) }
        })
      case 'runAggregationQuery': {
        const { structuredQuery, aggregations } = question.structuredAggregationQuery!
        // The part of the name before the path: "projects/p/databases/d/documents/users/ann" has
        // the path "users/ann" and leaves "projects/p/databases/d/documents", without the slash at
        // its end.
        const database = name.slice(0, name.length - pathOf(name).length).replace(/\/$/, '')
        const found = store.ask(visitor, fromWireQuery(pathOf(name), structuredQuery), database)
        // Firestore writes integers as strings in JSON. The count goes under the alias that the
        // SDK chose, where it looks for the answer.
        const count = { integerValue: String(found.length) }
        return [{ readTime: store.now(), result: { aggregateFields: { [aggregations[0].alias]: count } } }]
      }
      default:
        throw new Refusal(12, 'UNIMPLEMENTED')
    }
  }

  async function answer(request: IncomingMessage, response: ServerResponse) {
    const url = new URL(request.url!, 'http://localhost')
    const body = await text(request)
    const stream = /Firestore\/(Listen|Write)\/channel$/.exec(url.pathname)
    if (stream) {
      // Only the first request of a channel comes without a known SID. Later ones go to the
      // channel they name and keep its visitor.
      const known = channels.get(url.searchParams.get('SID') ?? '')
      if (known) return known.answer(request, response, url, body)
      // The browser may put its headers into the address or into the form it posts, so the token
      // is looked for in both.
      const headers = `${url.searchParams.get('$httpHeaders')}\n${new URLSearchParams(body).get('headers')}`
      const channel = openWebChannel((created) => openStream(stream[1], visitorOf(headers), created))
      // Kept before `begin` tells the browser the id, so that the next request finds the channel.
      channels.set(channel.id, channel)
      return channel.begin(response, body)
    }
    const [, name, method] = /^\/v1\/(.*):(\w+)$/.exec(decodeURIComponent(url.pathname)) ?? []
    try {
      const visitor = visitorOf(`authorization: ${request.headers.authorization}`)
      response.end(JSON.stringify(answerOnce(method, name, visitor, JSON.parse(body))))
    } catch (error) {
      const problem = problemOf(error)
      response.writeHead(problem.error.code).end(JSON.stringify(problem))
    }
  }

  return listen(answer)
}

interface Question {
  readonly writes?: readonly WireWrite[]
  readonly documents?: readonly string[]
  readonly structuredAggregationQuery?: {
    readonly structuredQuery: WireQuery
    readonly aggregations: readonly { readonly alias: string }[]
  }
}

/**
 * Statuses that are absent here, such as INTERNAL, are answered with 500.
 */
const httpCodes: Readonly<Record<string, number>> = {
  NOT_FOUND: 404,
  PERMISSION_DENIED: 403,
  FAILED_PRECONDITION: 400,
  UNIMPLEMENTED: 501,
}

function problemOf(error: unknown) {
  const status = error instanceof Refusal ? error.status : 'INTERNAL'
  return { error: { code: httpCodes[status] ?? 500, status, message: String(error) } }
}

/** Reads the token of the account server without testing it. */
function visitorOf(headers: string): Visitor {
  // Takes the middle one of the token's three parts, which holds the claims: "Bearer aaa.bbb.ccc"
  // gives "bbb". The last part may be empty, as in unsigned tokens.
  const token = /authorization:\s*Bearer\s+\S+?\.(\S+?)\./i.exec(headers)?.[1]
  const uid = token ? JSON.parse(Buffer.from(token, 'base64url').toString()).user_id : testerUid
  return { uid, role: 'user' }
}

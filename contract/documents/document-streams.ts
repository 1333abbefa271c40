/*
 * Holds the server's side of the SDK's write and listen conversations. The write stream greets
 * first, then commits what each message brings. The listen stream subscribes to the store once per
 * target; after a commit it reads the target again, compares update times with those it last told,
 * and sends the differences. `receive` takes the browser's messages, and `end` drops the
 * subscriptions.
 */
import type { Visitor } from '../../src/platform/cloud/local/access-rules'
import { type DocumentStore, pathOf, type Refusal, type WireDocument, type WireWrite } from './document-store'
import { fromWireQuery, type WireQuery } from './wire-query'

/** One of the SDK's two long conversations. `send` answers, `fail` ends it. */
export interface Stream {
  receive(message: never): void
  end(): void
}

export function openWriteStream(
  store: DocumentStore,
  visitor: Visitor,
  send: (message: object) => void,
  fail: (error: unknown) => void,
): Stream {
  let streamToken = 0
  return {
    receive({ writes }: { writes?: WireWrite[] }) {
      streamToken += 1
      const head = { streamId: 'writes', streamToken: btoa(String(streamToken)) }
      // The first message only opens the conversation. Its answer brings the token, and any writes
      // in it are not committed.
      if (streamToken === 1) return send(head)
      try {
        send({ ...head, ...store.commit(visitor, writes) })
      } catch (error) {
        fail(error)
      }
    },
    end() {},
  }
}

/**
 * A target is either a list of document names or a query.
 */
interface Target {
  readonly targetId: number
  readonly documents?: { readonly documents: readonly string[] }
  readonly query?: { readonly parent: string; readonly structuredQuery: WireQuery }
}

export function openListenStream(
  store: DocumentStore,
  visitor: Visitor,
  send: (message: object) => void,
): Stream {
  // How to end the subscription of each target, by the target's id.
  const stops = new Map<number, () => void>()

  function read({ documents, query }: Target): WireDocument[] {
    // Missing documents drop out here; `tellChanges` reports them as deleted.
    if (documents) return documents.documents.flatMap((name) => store.read(visitor, name) ?? [])
    const { parent, structuredQuery } = query!
    const database = parent.slice(0, parent.length - pathOf(parent).length).replace(/\/$/, '')
    return store.ask(visitor, fromWireQuery(pathOf(parent), structuredQuery), database)
  }

  function add(target: Target) {
    const ids = [target.targetId]
    const tell = (targetChangeType: string, more = {}) =>
      send({ targetChange: { targetChangeType, targetIds: ids, ...more } })
    // Update times by document name, as the browser last heard them.
    let known = new Map<string, string>()

    // If the browser knows a and b at time 1 and the target now holds only a, at time 2, it is
    // sent a change of a and a deletion of b.
    function tellChanges() {
      const found = read(target)
      const names = new Map(found.map(({ name, updateTime }) => [name, updateTime]))
      const readTime = store.now()
      for (const document of found)
        if (known.get(document.name) !== document.updateTime)
          send({ documentChange: { document, targetIds: ids } })
      // Documents asked for by name are reported as deleted even if they were never known, or the
      // browser would not learn that they don't exist.
      for (const name of [...known.keys(), ...(target.documents?.documents ?? [])])
        if (!names.has(name)) send({ documentDelete: { document: name, removedTargetIds: ids, readTime } })
      known = names
      tell('CURRENT', { readTime, resumeToken: btoa(readTime) })
      // Without target ids, this speaks for the whole stream: the SDK takes it as a consistent
      // state at `readTime` and shows what it has gathered.
      send({ targetChange: { targetChangeType: 'NO_CHANGE', targetIds: [], readTime } })
    }

    tell('ADD')
    try {
      tellChanges()
      // Subscribes only after the first reading has succeeded, so a forbidden target leaves no
      // listener behind.
      stops.set(target.targetId, store.onChange(tellChanges))
    } catch (error) {
      // Errors without a code of their own count as 13, INTERNAL in gRPC.
      tell('REMOVE', { cause: { code: (error as Refusal).code ?? 13, message: String(error) } })
    }
  }

  return {
    receive({ addTarget, removeTarget }: { addTarget?: Target; removeTarget?: number }) {
      if (addTarget) return add(addTarget)
      stops.get(removeTarget!)?.()
      stops.delete(removeTarget!)
      send({ targetChange: { targetChangeType: 'REMOVE', targetIds: [removeTarget] } })
    },
    end() {
      for (const stop of stops.values()) stop()
    },
  }
}

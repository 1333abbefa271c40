/*
 * Stands in for the document service until the real one has been loaded, then forwards each
 * request to it. Requests share one loading promise, so those that arrive together cause a single
 * load.
 */
import { isMissingScript } from '../../device/missing-scripts'
import { logError } from '../../log'
import type { CloudDocuments } from '../cloud'
import { ConnectionLost } from '../cloud-error'
import { randomId } from '../random-id'

/** Loads the largest part of the SDK with the first request for a document: signing in does not need it. */
export function documentsOnDemand(load: () => Promise<CloudDocuments>): CloudDocuments {
  let loading: Promise<CloudDocuments> | undefined
  function documents(): Promise<CloudDocuments> {
    loading ??= load().catch((error) => {
      // Forgetting the failed promise lets the next request load again; otherwise one lost
      // connection would fail them all until the page is reloaded.
      loading = undefined
      logError('The documents of the cloud cannot be opened: ', error)
      throw isMissingScript(error) ? new ConnectionLost() : error
    })
    return loading
  }

  return {
    newId: randomId,
    get: async (...question) => (await documents()).get(...question),
    getAll: async (...question) => (await documents()).getAll(...question),
    query: async (...question) => (await documents()).query(...question),
    count: async (...question) => (await documents()).count(...question),
    set: async (...change) => (await documents()).set(...change),
    update: async (...change) => (await documents()).update(...change),
    delete: async (...change) => (await documents()).delete(...change),
    transaction: async (work) => (await documents()).transaction(work),

    watch(path, next, failed) {
      let isWatched = true
      let stop = () => {
        isWatched = false
      }
      // The caller needs its stop function at once, before the load has finished. Stopping early
      // only clears the flag, and then neither the real watch nor a report of a failed load
      // follows.
      documents().then(
        (loaded) => {
          if (isWatched) stop = loaded.watch(path, next, failed)
        },
        (error) => isWatched && failed(error),
      )
      // Looks up `stop` when it is called: returning `stop` itself would hand out the early
      // version for good, and the real watch could not be ended.
      return () => stop()
    },
  }
}

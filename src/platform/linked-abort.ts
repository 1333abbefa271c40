/** Ends with a signal that somebody else gives, or by itself. (Older phones cannot join two signals.) */
export function linkedAbort(signal?: AbortSignal): AbortController {
  const controller = new AbortController()
  const follow = () => controller.abort(signal!.reason)
  if (signal?.aborted) follow()
  else signal?.addEventListener('abort', follow, { once: true })
  return controller
}

/** Returns a controller that also aborts with the given signal. (Older phones have no `AbortSignal.any`.) */
export function linkedAbort(signal?: AbortSignal): AbortController {
  const controller = new AbortController()
  const follow = () => controller.abort(signal!.reason)
  if (signal?.aborted) follow()
  else signal?.addEventListener('abort', follow, { once: true })
  return controller
}

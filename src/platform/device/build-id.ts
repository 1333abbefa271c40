/** The hash in the name of the first script. It tells builds of the same version apart. */
export function buildId(): string {
  const script = document.querySelector<HTMLScriptElement>('script[type=module][src]')
  return /-([\w-]{8})\.js$/.exec(script?.src ?? '')?.[1] ?? 'development'
}

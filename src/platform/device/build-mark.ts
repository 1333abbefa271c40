/** Tells builds of one version apart: their first script is named after what it holds. */
export function buildMark(): string {
  const script = document.querySelector<HTMLScriptElement>('script[type=module][src]')
  return /-([\w-]{8})\.js$/.exec(script?.src ?? '')?.[1] ?? 'development'
}

/** Caches a value derived from an immutable object for as long as the object exists. */
export function perObject<Source extends object, T>(derive: (source: Source) => T): (source: Source) => T {
  const cache = new WeakMap<Source, { value: T }>()
  return (source) => {
    const cached = cache.get(source)
    if (cached) return cached.value
    const value = derive(source)
    cache.set(source, { value })
    return value
  }
}

/** Caches what is derived from an immutable object for as long as the object exists. */
export function perObject<Source extends object, T>(derive: (source: Source) => T): (source: Source) => T {
  const known = new WeakMap<Source, { value: T }>()
  return (source) => {
    const found = known.get(source)
    if (found) return found.value
    const value = derive(source)
    known.set(source, { value })
    return value
  }
}

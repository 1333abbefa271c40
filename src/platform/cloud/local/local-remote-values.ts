import type { RemoteValue, RemoteValues } from '../cloud'

/** The product's own defaults: there is nobody who could change them from afar. */
export function localRemoteValues(): RemoteValues {
  let defaults: Readonly<Record<string, RemoteValue>> = {}
  return {
    setDefaults(values) {
      defaults = values
    },
    fetchAndActivate: async () => {},
    text: (key) => String(defaults[key] ?? ''),
    flag: (key) => defaults[key] === true,
    whole: (key) => Number(defaults[key] ?? 0) || 0,
  }
}

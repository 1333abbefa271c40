import type { RemoteValue, RemoteValues } from '../cloud'
import { operatorsValues } from './local-content'

/** The product's own defaults, but for what was provided with the cloud: nobody changes them from afar. */
export function localRemoteValues(): RemoteValues {
  let values: Readonly<Record<string, RemoteValue>> = {}
  return {
    setDefaults(defaults) {
      values = { ...defaults, ...operatorsValues() }
    },
    fetchAndActivate: async () => {},
    text: (key) => String(values[key] ?? ''),
    flag: (key) => values[key] === true,
    whole: (key) => Number(values[key] ?? 0) || 0,
  }
}

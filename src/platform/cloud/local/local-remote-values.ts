import type { RemoteValue, RemoteValues } from '../cloud'
import { providedRemoteValues } from './local-content'

/**
 * The product's default values, overridden by those that `provideLocalContent` was given. They never change remotely.
 */
export function localRemoteValues(): RemoteValues {
  let values: Readonly<Record<string, RemoteValue>> = {}
  return {
    setDefaults(defaults) {
      values = { ...defaults, ...providedRemoteValues() }
    },
    fetchAndActivate: async () => {},
    text: (key) => String(values[key] ?? ''),
    flag: (key) => values[key] === true,
    whole: (key) => Number(values[key] ?? 0) || 0,
  }
}

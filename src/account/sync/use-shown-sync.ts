/*
 * Keeps a component up to date with the sync state, and reuses the old object while condition and
 * words stay the same, which avoids needless rendering.
 */
import { useEffect, useState } from 'react'
import { readShownSync, type ShownSync, watchShownSync } from './shown-sync'

export function useShownSync(): ShownSync {
  const [shown, setShown] = useState(readShownSync)
  useEffect(
    () =>
      watchShownSync(() => {
        const now = readShownSync()
        setShown((last) => (last.condition === now.condition && last.when === now.when ? last : now))
      }),
    [],
  )
  return shown
}

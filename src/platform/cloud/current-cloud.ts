import type { Cloud } from './cloud'

let current: Cloud | null = null

/** The cloud that was connected at start-up. */
export function cloud(): Cloud {
  if (!current) throw new Error('The cloud is not connected yet.')
  return current
}

export function connectCloud(connected: Cloud): void {
  current = connected
}

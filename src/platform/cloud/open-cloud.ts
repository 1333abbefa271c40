import { deployment } from '../deployment'
import type { Cloud } from './cloud'

/** Opens Firebase when a project is configured, else the local cloud in the browser. */
export async function openCloud(): Promise<Cloud> {
  // Vite replaces this expression, so that a build without a project contains no Firebase code.
  if (import.meta.env.VITE_FIREBASE_PROJECT_ID) {
    const { openFirebaseCloud } = await import('./firebase/firebase-cloud')
    return openFirebaseCloud(deployment.cloudProject)
  }
  const { openLocalCloud } = await import('./local/local-cloud')
  return openLocalCloud()
}

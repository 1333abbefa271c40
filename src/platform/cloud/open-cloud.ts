import { deployment } from '../deployment'
import type { Cloud } from './cloud'

/** Firebase where a project is configured, else the cloud that lives in the browser. */
export async function openCloud(): Promise<Cloud> {
  // Asked in this form, a build without a project leaves Firebase out.
  if (import.meta.env.VITE_FIREBASE_PROJECT_ID) {
    const { openFirebaseCloud } = await import('./firebase/firebase-cloud')
    return openFirebaseCloud(deployment.cloudProject)
  }
  const { openLocalCloud } = await import('./local/local-cloud')
  return openLocalCloud()
}

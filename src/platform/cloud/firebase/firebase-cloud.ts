import type { deployment } from '../../deployment'
import type { Cloud } from '../cloud'

export async function openFirebaseCloud(_project: typeof deployment.cloudProject): Promise<Cloud> {
  throw new Error('Firebase projects cannot be connected yet.')
}

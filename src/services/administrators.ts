/*
 * Compares the signed-in user's id with the deployment's list of administrators; somebody signed
 * out is not one.
 */
import { signedInUser } from '../platform/cloud/session'
import { deployment } from '../platform/deployment'

function isAdminUser(uid: string | null | undefined): boolean {
  return uid != null && deployment.administratorIds.includes(uid)
}

export function isCurrentUserAdmin(): boolean {
  return isAdminUser(signedInUser()?.uid)
}

import { accountError } from '../../platform/cloud/account-error'
import { CloudError } from '../../platform/cloud/cloud-error'

/** Answers whether the user tapped once more. */
export type AskForTap = () => Promise<boolean>

/**
 * Some browsers open a window only right after a tap. The first time its scripts come too late for that; with one more
 * tap they are there.
 */
export async function windowWithinTap<T>(open: () => Promise<T>, askForTap: AskForTap): Promise<T> {
  try {
    return await open()
  } catch (error) {
    if (!(error instanceof CloudError) || error.code !== 'popup-blocked') throw error
  }
  if (!(await askForTap())) throw accountError('popup-closed-by-user')
  return open()
}

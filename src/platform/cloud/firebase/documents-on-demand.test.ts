/*
 * Runs the on-demand documents against a loader that fails twice and then succeeds. The three
 * questions must stay in this order, because each uses up one prepared outcome, and the last can
 * only succeed if a failed load is not remembered.
 */
import { expect, test, vi } from 'vitest'
import { ConnectionLost } from '../cloud-error'
import { documentsOnDemand } from './documents-on-demand'

test('only a script that does not arrive is a lost connection, and the next question tries again', async () => {
  const broken = new Error('The database is closed.')
  const load = vi
    .fn()
    .mockRejectedValueOnce(new TypeError('Failed to fetch dynamically imported module: documents.js'))
    .mockRejectedValueOnce(broken)
    .mockResolvedValue({ get: async () => 'rose' })
  const documents = documentsOnDemand(load)
  await expect(documents.get('designs/rose')).rejects.toBeInstanceOf(ConnectionLost)
  await expect(documents.get('designs/rose')).rejects.toBe(broken)
  expect(await documents.get('designs/rose')).toBe('rose')
})

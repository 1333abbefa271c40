import { expect, test } from 'vitest'
import type { Cloud } from './cloud'
import { CloudError, ConnectionLost } from './cloud-error'
import { callCloudFunction } from './cloud-functions'
import { connectCloud } from './current-cloud'

/**
 * Returns a function so that the rejection arises only during the call, not unhandled while the
 * table is built.
 */
const refuse = (error: Error) => () => Promise.reject(error)

// `ConnectionLost` is also a `CloudError`; its row makes sure that it is reported without a code.
test.each<[string, () => Promise<unknown>, object]>([
  ['an answer', async () => ({ success: true, list: [1] }), { success: true, list: [1] }],
  ['a list', async () => [1], { success: false, error: 'invalid_response' }],
  ['no answer', async () => null, { success: false, error: 'invalid_response' }],
  [
    'a refusal with a message',
    refuse(new CloudError('not-found', 'No such share')),
    { success: false, error: 'No such share', code: 'not-found' },
  ],
  [
    'a refusal without one',
    refuse(new CloudError('not-found', '')),
    { success: false, error: 'not-found', code: 'not-found' },
  ],
  ['a lost connection', refuse(new ConnectionLost()), { success: false, error: 'client_error' }],
  ['any other failure', refuse(new TypeError('broken')), { success: false, error: 'client_error' }],
])('%s', async (_, call, expected) => {
  connectCloud({ functions: { call } } as unknown as Cloud)
  expect(await callCloudFunction('openShare')).toEqual(expected)
})

/*
 * Checks that readPushMessage turns missing or wrongly typed parts into null or an empty record:
 * the title 7 becomes null, and the data 'new' becomes {}.
 */
import { expect, test } from 'vitest'
import { readPushMessage } from './notifications'

test.each([
  [
    { notification: { title: 'New patterns', body: 'Have a look' }, data: { type: 'new' } },
    { title: 'New patterns', body: 'Have a look', data: { type: 'new' } },
  ],
  [{ data: { type: 'new' } }, { title: null, body: null, data: { type: 'new' } }],
  [
    { notification: { title: 7 }, data: 'new' },
    { title: null, body: null, data: {} },
  ],
])('a message of the server is read, whole or not: %j', (sent, expected) => {
  expect(readPushMessage(sent)).toEqual(expected)
})

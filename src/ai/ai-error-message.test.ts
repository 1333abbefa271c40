/*
 * Runs sample errors through the message table. The first text contains both "timeout" and
 * "network", which fixes that the earlier pattern wins.
 */
import { expect, test } from 'vitest'
import { aiErrorMessage } from './ai-error-message'

test.each([
  ['Timeout of the network', /^Network error/],
  ['Rate Limit reached', /^API quota exceeded/],
  ['The image model is unauthorized.', /^Authentication error/],
  ['Firebase not initialized. Connect it.', /^App initialization error/],
  ['Invalid argument', /^Invalid image format/],
  ['Out of paint', /^An error occurred/],
])('%s', (text, message) => expect(aiErrorMessage(new Error(text))).toMatch(message))

/*
 * Passes usage events, the user id and user properties to the connected cloud. Each exported
 * function catches and logs its own failures, so callers may await it without a try block.
 */
import { cloud } from '../platform/cloud/current-cloud'
import { log, logError } from '../platform/log'

const maxTextLength = 100

/** Sends one usage event. Never throws, so that analytics cannot break a feature. */
export async function logAnalyticsEvent(
  name: string,
  parameters: Readonly<Record<string, unknown>> = {},
): Promise<void> {
  // Copying, cloud() and the JSON text are inside the block too, so an error thrown there is also
  // only logged.
  try {
    const sent = copyEventParameters(parameters)
    await cloud().events.log(name, sent)
    log(`Analytics event logged: ${name} with params: ${JSON.stringify(sent)}`)
  } catch (error) {
    logError(`Error logging analytics event "${name}": `, error)
  }
}

/** Drops parameters without a value and shortens long texts. */
function copyEventParameters(parameters: Readonly<Record<string, unknown>>): Record<string, unknown> {
  // Only null and undefined are dropped; 0, false and an empty text are sent. A text of 101
  // characters loses its last one.
  return Object.fromEntries(
    Object.entries(parameters)
      .filter(([, value]) => value !== null && value !== undefined)
      .map(([key, value]) => [key, typeof value === 'string' ? value.slice(0, maxTextLength) : value]),
  )
}

export async function setAnalyticsUserId(uid: string | null): Promise<void> {
  try {
    await cloud().events.setUserId(uid)
  } catch (error) {
    logError('Error setting analytics user id: ', error)
  }
}

export async function setAnalyticsUserProperty(name: string, value: string | null): Promise<void> {
  try {
    await cloud().events.setUserProperty(name, value)
  } catch (error) {
    logError(`Error setting analytics user property "${name}": `, error)
  }
}

/*
 * Checks the order of questions in the opt-in flow against a stubbed browser permission. The
 * helper optIn runs the flow with a host that records each call, and returns the result followed
 * by the calls, so one comparison covers both.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { type OptInHost, optInToNotifications } from './notification-opt-in'

afterEach(() => void vi.unstubAllGlobals())

/** Stubs a browser with this permission, and the answer that the user gives it. */
function browser(permission: string, answer = permission) {
  // Keeps the answer as the new permission, as a browser does.
  const notification = { permission, requestPermission: async () => (notification.permission = answer) }
  vi.stubGlobal('Notification', notification)
}

async function optIn(wants = true) {
  const seen: string[] = []
  const host: OptInHost = {
    // push returns the new length, which is above 0, so the answer is the value of wants.
    askToEnable: async () => seen.push('question') > 0 && wants,
    explainBlocked: async () => void seen.push('explanation'),
    confirmEnabled: () => void seen.push('thanks'),
  }
  const isOn = await optInToNotifications(host, async () => void seen.push('registered'))
  return [isOn, ...seen]
}

test('the application asks first, and the browser only whoever wants it', async () => {
  browser('granted')
  expect(await optIn()).toEqual([true])
  browser('default', 'granted')
  expect(await optIn(false)).toEqual([false, 'question'])
  expect(await optIn()).toEqual([true, 'question', 'registered', 'thanks'])
})

test('after a refusal the way to the settings is explained', async () => {
  browser('denied')
  // No earlier prompt is recorded yet, so the application still asks. The refusal then records
  // one, and the next attempt gets the explanation.
  expect(await optIn()).toEqual([false, 'question'])
  expect(await optIn()).toEqual([false, 'explanation'])
})

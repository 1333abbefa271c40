/*
 * Drives the profile page in a real browser against a local cloud. One test covers a save that
 * meets a change from another device, the other the question before typed text is discarded.
 */
import { beforeAll, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { setAppLanguage } from '../../ui/language/language'
import { openDialogs } from '../../ui/messages/dialogs'
import { ProfileScreen } from './profile-screen'
import { userProfileStream, watchUserProfile } from './profile-stream'
import { newUserProfile } from './user-profile'

beforeAll(async () => {
  connectCloud(await openLocalCloud('profile'))
  // The buttons and fields are looked up by their English labels.
  await setAppLanguage('en')
})

test('a name that is saved here leaves a country alone that another device changed meanwhile', async () => {
  const { account } = await cloud().accounts.register('ann@example.com', 'needle')
  const path = `users/${account.uid}`
  await cloud().documents.set(path, { displayName: 'Ann', country: 'Greece', weavingExpertise: 'beginner' })
  watchUserProfile()
  const screen = await render(<ProfileScreen />)
  await screen.getByRole('button', { name: 'Edit', exact: true }).click()
  await screen.getByLabelText('Name').fill('Anna')
  // Arrives while the form is open. Only the name was edited, so the save must not write the old
  // "Greece" back.
  await cloud().documents.update(path, { country: 'Spain' })
  await screen.getByRole('button', { name: 'Save' }).click()
  // The click does not wait for the save, so the document is read repeatedly until it matches.
  await expect
    .poll(async () => (await cloud().documents.get(path)).data)
    .toMatchObject({ displayName: 'Anna', country: 'Spain' })
})

test('a name that was typed is not lost without a question', async () => {
  await cloud().accounts.register('ben@example.com', 'needle')
  userProfileStream.setState(
    { status: 'loaded', profile: newUserProfile({ id: 'ben', displayName: 'Benjamin' }) },
    true,
  )
  const screen = await render(<ProfileScreen />)
  await screen.getByRole('button', { name: 'Edit', exact: true }).click()
  await screen.getByLabelText('Name').fill('Ben')
  await screen.getByRole('button', { name: /back/i }).click()
  // One open dialog shows that the page asked before closing.
  expect(openDialogs.getState()).toHaveLength(1)
})

/*
 * Runs the folder grid and its dialogs in a real browser, from key presses to stored folders and
 * designs. Every test gets a fresh local cloud with a registered user, stores what it needs and
 * then opens the grid next to the DialogHost that shows the questions. Buttons are found by their
 * translation keys, which stand in the place of texts here. Results are read from the folder store
 * and the design repository rather than from the cards.
 */
import { ThemeProvider } from '@mui/material'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { cloud, connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { storeBox } from '../../platform/storage/boxes'
import { DialogHost } from '../../ui/messages/dialog-host'
import { closeAllDialogs } from '../../ui/messages/dialogs'
import { shownMessage } from '../../ui/messages/messages'
import { orvaneTheme } from '../../ui/theme'
import { getPersonalDesigns } from '../design-repository'
import { FolderGrid } from './folder-grid'
import { createFolder, designFolders, watchDesignFolders } from './folder-store'
import { moveDesignToFolder } from './move-to-folder-dialog'

let stop = () => {}
// Closes dialogs that an earlier test left open, and opens a cloud under a random name so that
// tests don't share accounts. Watching starts after the registration, when there is a user whose
// folders can be watched.
beforeEach(async () => {
  closeAllDialogs()
  connectCloud(await openLocalCloud(`folders-${Math.random()}`))
  await cloud().accounts.register('ann@example.com', 'needle')
  stop = watchDesignFolders()
})
afterEach(() => stop())

const folderNames = () => [...designFolders.getState().folders.values()].map(({ name }) => name)
const design = () => getPersonalDesigns()[0]

/**
 * Writes the design straight into the box, under the id of the registered user. Call it before
 * open(), which reads the designs once, when it renders.
 */
async function storeDesign(collectionId?: string) {
  const designerId = cloud().accounts.current()!.uid
  await storeBox('personal_designs').put('d', { id: 'd', name: 'Ring', designerId, collectionId })
}

async function open() {
  const screen = await render(
    <ThemeProvider theme={orvaneTheme('light', 'ltr')}>
      <FolderGrid
        designs={getPersonalDesigns()}
        searchText=""
        stitchFilter={null}
        editable
        onOpenFolder={vi.fn()}
      />
      <DialogHost />
    </ThemeProvider>,
  )
  /** Uses the keyboard, because the application ignores the second of two quick taps at the same place. */
  const press = async (name: string | RegExp) => {
    const button = screen.getByRole('button', { name })
    // Menus and dialogs appear with a delay, and element() does not wait for them.
    await expect.element(button).toBeVisible()
    ;(button.element() as HTMLElement).focus()
    await userEvent.keyboard('{Enter}')
  }
  // The label of the menu button goes on with the folder's name, so the pattern matches only its
  // start. This works while a single folder is shown; with more, the button would be ambiguous.
  const choose = async (action: string) => {
    await press(/^design_folders.manage/)
    await press(action)
  }
  return { screen, press, choose }
}

test('a folder is made with the keys alone, and renamed', async () => {
  const { screen, press, choose } = await open()
  await press('design_folders.new_folder')
  await userEvent.keyboard('Rings{Enter}')
  await vi.waitFor(() => expect(folderNames()).toEqual(['Rings']))

  await choose('design_folders.rename')
  // The dialog accepts blanks, so the refusal has to come from renameFolder. The message shows it,
  // and the old name must still be there.
  await screen.getByRole('textbox').fill('  ')
  await press('design_folders.save')
  await vi.waitFor(() => expect(shownMessage.getState()?.text).toBe('design_folders.invalid_name'))
  expect(folderNames()).toEqual(['Rings'])
})

test('designs are deleted with their folder only after a second yes', async () => {
  const rings = await createFolder('Rings')
  await storeDesign(rings!.id)
  const { press, choose } = await open()
  await choose('app.delete')
  await press('design_folders.delete_with_designs')
  // Cancelling the second question must leave both the folder and its design. The same path is
  // then taken again with a yes.
  await press('app.cancel')
  expect([folderNames(), design().name]).toEqual([['Rings'], 'Ring'])

  await choose('app.delete')
  await press('design_folders.delete_with_designs')
  await press('app.delete')
  await vi.waitFor(() => expect([folderNames(), getPersonalDesigns()]).toEqual([[], []]))
})

test('designs outlive their folder when they are kept', async () => {
  await storeDesign((await createFolder('Rings'))!.id)
  const { press, choose } = await open()
  await choose('app.delete')
  await press('design_folders.delete_keep_designs')
  await vi.waitFor(() => expect(folderNames()).toEqual([]))
  expect(design().collectionId).toBeNull()
})

test('a design goes into a folder that is made on the way', async () => {
  await storeDesign()
  const { screen, press } = await open()
  // Not awaited, because the promise settles only after the dialog has been answered below. The
  // grid must be open by now, as its DialogHost shows the dialog.
  const moved = moveDesignToFolder(design(), { isShown: () => true, showMessage: vi.fn() })
  const dialog = screen.getByRole('dialog')
  await dialog.getByRole('button', { name: 'design_folders.new_folder' }).click()
  await userEvent.keyboard('{Enter}')
  await userEvent.keyboard('Gifts{Enter}{Enter}')
  await moved
  // The Enter before the name and the second one after it must not make further folders, so others
  // has to be empty.
  const [gifts, ...others] = designFolders.getState().folders.values()
  expect([gifts.name, others, design().collectionId]).toEqual(['Gifts', [], gifts.id])
  await expect.element(dialog).not.toBeInTheDocument()

  // Opened again, the dialog marks the folder that holds the design. Choosing the unfiled entry
  // sets its collectionId back to null.
  void moveDesignToFolder(design(), { isShown: () => true, showMessage: vi.fn() })
  await expect.element(screen.getByRole('button', { name: 'Gifts' })).toHaveAttribute('aria-current', 'true')
  await press('design_folders.unfiled')
  await vi.waitFor(() => expect(design().collectionId).toBeNull())
})

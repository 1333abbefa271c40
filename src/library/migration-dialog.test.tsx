/*
 * Runs the migrations on a design stored in the old form, with the dialog host rendered so that
 * the notice has a place to appear and to leave.
 */
import { expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { storeBox } from '../platform/storage/boxes'
import { DialogHost } from '../ui/messages/dialog-host'
import { runDesignMigrations } from './migration-dialog'

test('old designs are brought up to date, and the notice about it leaves by itself', async () => {
  // Has its one bead as a colour text and no `palette`, which only the conversion adds.
  await storeBox('designs').put('old', { id: 'old', gridColors: [['ffff0000']], rows: 1, columns: 1 })
  const screen = await render(<DialogHost />)
  const notice = screen.getByRole('dialog')
  await runDesignMigrations(() => true)
  await expect.element(notice).not.toBeInTheDocument()
  expect(storeBox('designs').get('old')).toHaveProperty('palette')
})

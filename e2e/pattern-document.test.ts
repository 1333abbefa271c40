/*
 * Drives the PDF export of a fresh design in the browser and reads the downloaded file back with
 * pdf.js, so that the checks concern the words on the pages. The exports build on each other: the
 * first keeps the choices as they come, the second changes them and is cancelled, the third must
 * show those changes. The network is cut before the first export and stays off to the end.
 */
import { readFile } from 'node:fs/promises'
import { expect, type Page, test } from '@playwright/test'
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs'
import { openEditor } from './steps'

/** Saves a finished document and returns its text. */
async function save(page: Page): Promise<string> {
  // The wait begins before the click, since a download that started earlier than the wait would be
  // missed.
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: /^Save to device/ }).click()
  const file = await download
  expect(file.suggestedFilename()).toBe('Untitled_Pattern_pattern.pdf')
  const document = await getDocument({
    data: new Uint8Array(await readFile(await file.path())),
    verbosity: 0,
  }).promise
  // pdf.js counts pages from 1, so index 0 asks for page 1. Items without a str carry no text and
  // become empty strings.
  const pages = Array.from({ length: document.numPages }, async (_, index) => {
    const { items } = await (await document.getPage(index + 1)).getTextContent()
    return items.map((item) => ('str' in item ? item.str : '')).join(' ')
  })
  return (await Promise.all(pages)).join(' ')
}

test('a document in two taps, without a connection too; its choices and words are there for the next one', async ({
  page,
  context,
}) => {
  // This opens a window of the operating system, which tests cannot control.
  await page.addInitScript(() => Object.defineProperty(window, 'showSaveFilePicker', { value: undefined }))
  await openEditor(page)
  // Until a service worker controls the page, nothing could answer its requests once the network
  // is gone.
  await page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated')
  await context.setOffline(true)
  const begin = () => page.getByRole('button', { name: 'Export to PDF' }).click()
  const generate = page.getByRole('button', { name: 'Generate PDF' })
  await begin()
  await generate.click()
  const whole = await save(page)
  expect(whole).toContain('Materials List')
  expect(whole).toContain('COMPACT')

  await begin()
  await page.getByRole('checkbox', { name: /^Compact word chart/ }).uncheck()
  await page.getByRole('checkbox', { name: /^Bead list Code/ }).uncheck()
  await page.getByRole('textbox', { name: 'Shop' }).fill('Needle & Co')
  await page.getByRole('textbox', { name: 'For whoever weaves it' }).fill('Für Zoë 🌸 سلام')
  await generate.click()
  // No file is saved in this round, so the values found afterwards were kept without a finished
  // document.
  await page.getByRole('button', { name: 'Cancel' }).click()

  await begin()
  await expect(page.getByRole('textbox', { name: 'Shop' })).toHaveValue('Needle & Co')
  await generate.click()
  const short = await save(page)
  expect(short).toContain('Needle & Co')
  expect(short).toContain('Für Zoë')
  expect(short).not.toContain('Materials List')
})

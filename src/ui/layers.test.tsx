import { beforeAll, beforeEach, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { followHistory, leavePage, useLayer, useShownPage } from './layers'
import { rememberedOnPage, rememberOnPage } from './page-memory'

let shownKey = ''
const closed: string[] = []
const here = () => window.history.state

function Layer({ name }: { readonly name: string }) {
  // Closing only records the name. The layer stays open until a test renders without it, which is
  // how a dialog that refuses to close behaves.
  useLayer(() => closed.push(name))
  return null
}
function Page({ pageKey, layers }: { readonly pageKey: string; readonly layers: readonly string[] }) {
  useShownPage(pageKey)
  // The name is the key, so a layer named in two successive renders stays mounted and keeps its
  // place in the stack.
  return layers.map((name) => <Layer key={name} name={name} />)
}
/**
 * Reads shownKey when called, so a render after openPage belongs to the new page.
 */
const over = (...layers: readonly string[]) => <Page pageKey={shownKey} layers={layers} />

function openPage(key: string) {
  window.history.pushState({ key }, '')
  shownKey = key
}

// Runs once, because followHistory adds a window listener and offers no way to remove it.
beforeAll(() =>
  followHistory({
    shownKey: () => shownKey,
    onBrowserNavigation: () => {
      shownKey = here().key
    },
  }),
)
beforeEach(() => {
  closed.length = 0
  openPage('below')
  openPage('page')
})

test('"back" closes what lies on top; what stays open gets its entry again', async () => {
  await render(over('drawer', 'question'))
  expect(here()).toEqual({ key: 'page', layer: 2 })
  // Each "back" arrives at layer 1 and calls the close function of "question". As that layer stays
  // open, two layers face one entry, and an entry with number 2 is pushed again.
  for (const times of [1, 2]) {
    window.history.back()
    await expect.poll(() => closed).toEqual(Array(times).fill('question'))
    expect(here()).toEqual({ key: 'page', layer: 2 })
  }
})

test('a closed layer leaves its entry to the next one; with none open, "back" leaves the page', async () => {
  const { rerender } = await render(over('drawer', 'question'))
  await rerender(over())
  await rerender(over('menu'))
  // The number is still 2 with one layer open, because closed layers leave their entries and
  // "menu" needs no new one.
  expect(here()).toEqual({ key: 'page', layer: 2 })
  window.history.back()
  await expect.poll(() => closed).toEqual(['menu'])
  await rerender(over())
  // This arrives at the page's own entry with no layer open, so the module itself goes back once
  // more, to "below".
  window.history.back()
  await expect.poll(here).toEqual({ key: 'below' })
})

test('"forward" to the entry of a closed layer stays on the page', async () => {
  const { rerender } = await render(over('menu'))
  window.history.back()
  await expect.poll(() => closed).toEqual(['menu'])
  await rerender(over())
  window.history.back()
  await expect.poll(here).toEqual({ key: 'below' })
  // Two steps from "below" skip the page's own entry and land on the one left by the menu. The key
  // differs from the shown one, so this counts as navigation to "page".
  window.history.go(2)
  await expect.poll(here).toEqual({ key: 'page', layer: 1 })
})

test('between two pages lies no entry of a layer, and a dialog that stays open lies over the new page', async () => {
  const { rerender } = await render(over('drawer', 'question'))
  leavePage(0, () => openPage('next'))
  // The step back has not finished yet. The new layers join the stack but must not push entries,
  // which would end up between the two pages.
  await rerender(over('question', 'progress', 'menu'))
  await expect.poll(here).toEqual({ key: 'next' })
  await rerender(over('question'))
  expect(here()).toEqual({ key: 'next', layer: 1 })
  // Goes back two entries at once: one for the open "question" and one for the page.
  leavePage(1)
  await expect.poll(here).toEqual({ key: 'page', layer: 0 })
})

test('a page remembers what was changed while a layer had been open', async () => {
  const { rerender } = await render(over('menu'))
  await rerender(over())
  rememberOnPage('filter', 'loom')
  // On the way back from the menu's entry, the popstate handler copies the state last seen there
  // into the page's own entry. Otherwise the change would be lost with the entry that "next"
  // replaces.
  leavePage(0, () => openPage('next'))
  await expect.poll(here).toEqual({ key: 'next' })
  window.history.back()
  await expect.poll(() => rememberedOnPage('filter', 'all')).toBe('loom')
})

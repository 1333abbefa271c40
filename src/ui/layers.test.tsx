import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { followLayers, useLayer } from './layers'

const page = { key: 'page' }
const here = () => window.history.state
const closed: string[] = []

function Layer({ name }: { readonly name: string }) {
  useLayer(() => closed.push(name))
  return null
}
const layers = (...names: readonly string[]) => (
  <>
    {names.map((name) => (
      <Layer key={name} name={name} />
    ))}
  </>
)

beforeAll(() => followLayers(() => page.key))
beforeEach(() => {
  closed.length = 0
  window.history.pushState(page, '')
})

test('"back" closes what lies on top; what does not close stays', async () => {
  const screen = await render(layers('drawer', 'question'))
  await expect.poll(here).toEqual({ ...page, layer: 2 })
  window.history.back()
  await expect.poll(() => closed).toEqual(['question'])
  await expect.poll(here).toEqual({ ...page, layer: 2 })
  await screen.rerender(layers('drawer'))
  await expect.poll(here).toEqual({ ...page, layer: 1 })
  await screen.rerender(layers())
  await expect.poll(here).toEqual(page)
  expect(closed).toEqual(['question'])
})

test('layers that close while the history still follows leave nothing behind', async () => {
  const screen = await render(layers('dialog', 'menu'))
  await expect.poll(here).toEqual({ ...page, layer: 2 })
  const step = History.prototype.go.bind(window.history)
  vi.spyOn(window.history, 'go').mockImplementationOnce((entries) => {
    step(entries)
    void screen.rerender(layers())
  })
  await screen.rerender(layers('dialog'))
  await expect.poll(here).toEqual(page)
})

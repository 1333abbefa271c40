/*
 * Draws the thumbnails of the whole catalogue in a real browser and checks their size and reuse.
 */
import { expect, test } from 'vitest'
import { stitchTemplateCatalog } from '../stitch/template-catalogue/template-catalogue'
import { preloadTemplateThumbnails, templateThumbnail } from './template-thumbnails'

test('every template has a picture, drawn once', async () => {
  await preloadTemplateThumbnails()
  for (const template of stitchTemplateCatalog) {
    const picture = await templateThumbnail(template)
    // A failed drawing resolves to null rather than rejecting, so it shows up here.
    expect(picture?.length, template.id).toBeGreaterThan(1000)
    // Compares identity: equal bytes from a second drawing would fail.
    expect(await templateThumbnail(template)).toBe(picture)
  }
})

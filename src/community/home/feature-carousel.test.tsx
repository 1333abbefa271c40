/*
 * Checks in a real browser that the carousel scrolls to the tutorial for a new user and does not
 * pull the user back afterwards.
 */
import { beforeAll, expect, test } from 'vitest'
import { render } from 'vitest-browser-react'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { openLocalCloud } from '../../platform/cloud/local/local-cloud'
import { FeatureCarousel } from './feature-carousel'

beforeAll(async () => {
  const cloud = await openLocalCloud('carousel')
  // Must be set before rendering, because the tutorial card exists only with a video id.
  cloud.remoteValues.setDefaults({ tutorial_video_id: 'first-steps' })
  connectCloud(cloud)
})

test('a new user sees the tutorial first, and can leave it', async () => {
  const screen = await render(<FeatureCarousel />)
  const tutorial = screen.getByRole('button', { name: /YouTube/ })
  await expect.element(tutorial).toBeInViewport({ ratio: 0.9 })
  const strip = tutorial.element().parentElement!.parentElement!
  strip.scrollTo({ left: 0, behavior: 'instant' })
  // Longer than the 300 ms before the greeting scroll, so a repeated one would be noticed.
  await new Promise((resolve) => setTimeout(resolve, 800))
  expect(strip.scrollLeft).toBe(0)
})

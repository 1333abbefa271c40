/*
 * Checks how offers are read from records, and how a fetch updates the copies on the device, using
 * a fake cloud whose answer can be exchanged.
 */
import { expect, test } from 'vitest'
import { longAgo } from '../../basics/date-time'
import type { Cloud } from '../../platform/cloud/cloud'
import { connectCloud } from '../../platform/cloud/current-cloud'
import { storeBox } from '../../platform/storage/boxes'
import { brandOfferFromMap, fetchOffers, readCachedBrandOffers } from './brand-offers'

const offer = {
  brandKey: 'corvel',
  title: ' Gold ',
  description: ' ',
  imageUrl: 'https://shop.example/gold.jpg',
  destinationUrl: 'https://shop.example/gold',
  displayOrder: '7',
  isActive: true,
}

test('an offer may lack optional fields, but its addresses must use https', () => {
  expect(brandOfferFromMap(offer, 'gold')).toMatchObject({
    title: 'Gold',
    description: null,
    displayOrder: 7,
    lastUpdated: longAgo,
  })
  // Each change spoils one required field, and one is enough to reject the whole offer.
  for (const change of [
    { imageUrl: 'http://a.example/a.jpg' },
    { destinationUrl: 'javascript:alert(1)' },
    { title: '' },
  ])
    expect(brandOfferFromMap({ ...offer, ...change }, 'gold')).toBeNull()
})

test('fetched offers replace the cached ones in order; on failure the cached ones stay', async () => {
  // Out of order on purpose: "a" and "c" share a position, so their IDs decide. The text 'true'
  // does not count as active, which drops "hidden".
  let answer = async (): Promise<unknown[]> => [
    { id: 'c', data: { ...offer, displayOrder: 1 } },
    { id: 'b', data: { ...offer, displayOrder: 2.9 } },
    { id: 'a', data: { ...offer, displayOrder: 1 } },
    { id: 'hidden', data: { ...offer, isActive: 'true' } },
  ]
  connectCloud({ documents: { query: () => answer() } } as unknown as Cloud)
  await storeBox('brand_offers').put('corvel::old', offer)
  // Belongs to another brand and must survive the fetch, while "corvel::old" must go because the
  // answer lacks it.
  await storeBox('brand_offers').put('other::old', { ...offer, brandKey: 'other' })
  expect((await fetchOffers('corvel')).map(({ id }) => id)).toEqual(['a', 'c', 'b'])
  expect(storeBox('brand_offers').keys()).toEqual(['corvel::a', 'corvel::b', 'corvel::c', 'other::old'])
  answer = () => Promise.reject(new Error('offline'))
  await expect(fetchOffers('corvel')).rejects.toThrow('offline')
  // The failed fetch has left the copies alone, and reading them gives the same order as the
  // server's answer.
  expect(readCachedBrandOffers('corvel').map(({ id }) => id)).toEqual(['a', 'c', 'b'])
})

/*
 * Supplies a brand's active offers, first from copies on the device and then from the server.
 * Records from both sources pass through the same reader, filter and order. A successful fetch
 * rewrites the brand's copies, so the next start shows the latest known offers at once. Each brand
 * has one store, which is created on first use and starts its own refresh.
 */
import { localIsoText, longAgo } from '../../basics/date-time'
import {
  httpsUrlOrNone,
  isRecord,
  readFlag,
  readInt,
  readTime,
  trimmedOrNone,
} from '../../basics/record-readers'
import { createStore, type Store } from '../../basics/store'
import { cloud } from '../../platform/cloud/current-cloud'
import { logError } from '../../platform/log'
import { storeBox } from '../../platform/storage/boxes'

export interface BrandOffer {
  readonly id: string
  readonly brandKey: string
  readonly title: string
  readonly description: string | null
  readonly imageUrl: string
  readonly destinationUrl: string
  readonly displayOrder: number
  readonly isActive: boolean
  readonly lastUpdated: Date
}

/** Null when a required field is missing or an address does not use https. */
export function brandOfferFromMap(record: unknown, offerId: string): BrandOffer | null {
  if (!isRecord(record)) return null
  const id = offerId.trim()
  const brandKey = trimmedOrNone(record.brandKey)
  const title = trimmedOrNone(record.title)
  const imageUrl = httpsUrlOrNone(record.imageUrl)
  const destinationUrl = httpsUrlOrNone(record.destinationUrl)
  // The only place where an offer is rejected. The remaining fields have fallbacks: no
  // description, position 0, a time long ago.
  if (!id || !brandKey || !title || !imageUrl || !destinationUrl) return null
  return {
    id,
    brandKey,
    title,
    description: trimmedOrNone(record.description),
    imageUrl,
    destinationUrl,
    displayOrder: readInt(record.displayOrder, 0),
    isActive: readFlag(record.isActive),
    lastUpdated: readTime(record.lastUpdated, longAgo),
  }
}

function compareBrandOffers(one: BrandOffer, other: BrandOffer): number {
  // Equal positions are ordered by ID, so that the order does not depend on how the records
  // arrive.
  return one.displayOrder - other.displayOrder || (one.id < other.id ? -1 : 1)
}

const keyPrefix = (brandKey: string) => `${brandKey}::`

/**
 * Rejected records are null and fail the comparison of brands. Filtering makes a new array, so
 * sorting does not change the caller's.
 */
const activeOffers = (offers: readonly (BrandOffer | null)[], brandKey: string) =>
  offers
    .filter((offer): offer is BrandOffer => offer?.brandKey === brandKey && offer.isActive)
    .sort(compareBrandOffers)

/**
 * The "::" in the prefix keeps brands apart: "corvel::" does not match a key of a brand called
 * "corvel2".
 */
const cachedKeys = (brandKey: string) =>
  storeBox('brand_offers')
    .keys()
    .filter((key) => key.startsWith(keyPrefix(brandKey)))

/** Reads this device's copies. */
export const readCachedBrandOffers = (brandKey: string): BrandOffer[] =>
  activeOffers(
    cachedKeys(brandKey).map((key) =>
      brandOfferFromMap(storeBox('brand_offers').get(key), key.slice(keyPrefix(brandKey).length)),
    ),
    brandKey,
  )

/** Always asks the server, so that withdrawn offers disappear. Throws without a connection. */
export async function fetchOffers(brandKey: string): Promise<BrandOffer[]> {
  const where = [['brandKey', '==', brandKey]] as const
  // If this throws, the copies have not been touched yet.
  const documents = await cloud().documents.query({ collection: 'brandOffers', where }, 'server')
  const offers = activeOffers(
    documents.map(({ id, data }) => brandOfferFromMap(data, id)),
    brandKey,
  )
  // The keys have the form "corvel::gold", from which reading recovers the offer's ID. The date is
  // stored as text, made from milliseconds times 1000.
  const put = Object.fromEntries(
    offers.map((offer) => [
      keyPrefix(brandKey) + offer.id,
      { ...offer, lastUpdated: localIsoText(offer.lastUpdated.getTime() * 1000) },
    ]),
  )
  // Copies that are missing from the new answer, whether withdrawn or no longer active.
  const remove = cachedKeys(brandKey).filter((key) => !(key in put))
  await storeBox('brand_offers').change({ remove, put })
  return offers
}

interface BrandOffersState {
  readonly offers: readonly BrandOffer[]
  readonly isLoading: boolean
  /** The error of the last attempt to fetch the offers. */
  readonly error: unknown
}

const states = new Map<string, Store<BrandOffersState>>()

/** The offers of a brand: first this device's copies, then the server's. */
export function brandOffersProvider(brandKey: string): Store<BrandOffersState> {
  const existing = states.get(brandKey)
  if (existing) return existing
  const offers = readCachedBrandOffers(brandKey)
  // Loading is shown only when there are no copies to display in the meantime.
  const state = createStore<BrandOffersState>({ offers, isLoading: offers.length === 0, error: null })
  // Must come before the refresh, which asks for this brand's store at once. Without the entry,
  // the two functions would call each other endlessly.
  states.set(brandKey, state)
  void refreshOffers(brandKey)
  return state
}

/** Never throws: on failure the old offers stay, and the state contains the error. */
export async function refreshOffers(brandKey: string): Promise<void> {
  const state = brandOffersProvider(brandKey)
  state.setState(({ offers }) => ({ isLoading: offers.length === 0, error: null }))
  try {
    state.setState({ offers: await fetchOffers(brandKey), isLoading: false })
  } catch (error) {
    logError('The offers could not be fetched: ', error)
    // `offers` is left out, so the ones already shown remain beside the error.
    state.setState({ isLoading: false, error })
  }
}

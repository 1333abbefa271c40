import { httpsUrlOrNone, isRecord, trimmedOrNone } from '../../basics/record-readers'
import { deployment } from '../../platform/deployment'

/** What the page of the partner brand is made of. */
export interface BrandShowcaseConfig {
  readonly brandKey: string
  readonly displayName: string
  readonly websiteUrl: string
  readonly featuredCollectionId: string
  readonly youtubePlaylistId: string
  readonly heroImageUrl: string | null
}

const usual: BrandShowcaseConfig = {
  brandKey: 'corvel',
  displayName: 'Corvel Beads',
  websiteUrl: deployment.partnerShop,
  featuredCollectionId: deployment.partnerCollectionId,
  youtubePlaylistId: deployment.partnerPlaylistId,
  heroImageUrl: null,
}

/** As the brand's designer record says it; the usual value for whatever is missing or no use. */
export function brandShowcaseConfigFromMap(record: unknown, featuredCollectionId = ''): BrandShowcaseConfig {
  const given = isRecord(record) ? record : {}
  return {
    brandKey: trimmedOrNone(given.brandKey) ?? usual.brandKey,
    displayName: trimmedOrNone(given.displayName) ?? usual.displayName,
    websiteUrl: httpsUrlOrNone(given.websiteUrl) ?? usual.websiteUrl,
    featuredCollectionId:
      featuredCollectionId.trim() ||
      (trimmedOrNone(given.featuredCollectionId) ?? usual.featuredCollectionId),
    youtubePlaylistId: trimmedOrNone(given.youtubePlaylistId) ?? usual.youtubePlaylistId,
    heroImageUrl: httpsUrlOrNone(given.heroImageUrl),
  }
}

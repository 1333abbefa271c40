/*
 * Builds the settings of the partner brand's page from a loosely typed record, replacing each
 * unusable field separately.
 */
import { httpsUrlOrNone, isRecord, trimmedOrNone } from '../../basics/record-readers'
import { deployment } from '../../platform/deployment'

/** The content of the partner brand's page. */
export interface BrandShowcaseConfig {
  readonly brandKey: string
  readonly displayName: string
  readonly websiteUrl: string
  readonly featuredCollectionId: string
  readonly youtubePlaylistId: string
  readonly heroImageUrl: string | null
}

const defaults: BrandShowcaseConfig = {
  brandKey: 'corvel',
  displayName: 'Corvel Beads',
  websiteUrl: deployment.partnerShop,
  featuredCollectionId: deployment.partnerCollectionId,
  youtubePlaylistId: deployment.partnerPlaylistId,
  heroImageUrl: null,
}

/** Read from the brand's designer record, with defaults for missing or invalid fields. */
export function brandShowcaseConfigFromMap(record: unknown, featuredCollectionId = ''): BrandShowcaseConfig {
  // Anything that is not a record counts as an empty one, so the result is complete even then.
  const given = isRecord(record) ? record : {}
  // The collection passed by the caller wins over the record's, and the default comes last; a
  // blank argument counts as none. The hero image has no default and stays null when its address
  // is missing or not https.
  return {
    brandKey: trimmedOrNone(given.brandKey) ?? defaults.brandKey,
    displayName: trimmedOrNone(given.displayName) ?? defaults.displayName,
    websiteUrl: httpsUrlOrNone(given.websiteUrl) ?? defaults.websiteUrl,
    featuredCollectionId:
      featuredCollectionId.trim() ||
      (trimmedOrNone(given.featuredCollectionId) ?? defaults.featuredCollectionId),
    youtubePlaylistId: trimmedOrNone(given.youtubePlaylistId) ?? defaults.youtubePlaylistId,
    heroImageUrl: httpsUrlOrNone(given.heroImageUrl),
  }
}

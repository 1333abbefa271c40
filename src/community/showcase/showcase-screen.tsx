/*
 * Builds the brand showcase page from a designer's record and remote config: a hero card, offers,
 * featured designs and tutorial videos. `ShowcaseScreen` first checks whether the page is visible
 * for the signed-in user. `Showcase` then derives one config and hands it to the sections, which
 * load their own data and show their own loading, empty and error states. A refresh renews the
 * sources first and then invalidates the queries, so that the sections read new data.
 */
import CloudOff from '@mui/icons-material/CloudOff'
import GridOff from '@mui/icons-material/GridOff'
import GridView from '@mui/icons-material/GridViewOutlined'
import LocalOffer from '@mui/icons-material/LocalOfferOutlined'
import PlayArrow from '@mui/icons-material/PlayArrow'
import Refresh from '@mui/icons-material/Refresh'
import VideoLibrary from '@mui/icons-material/VideoLibraryOutlined'
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { syncPublicData } from '../../account/sync/public-sync'
import { signedInUser } from '../../platform/cloud/session'
import { openExternalLink } from '../../platform/device/open-link'
import { logAnalyticsEvent } from '../../services/analytics'
import { isBrandShowcaseVisible } from '../../services/feature-switches'
import { readRemoteConfigString } from '../../services/remote-config'
import { IconPress } from '../../ui/controls/icon-press'
import { PageBar } from '../../ui/controls/page-bar'
import { translateKey } from '../../ui/language/language'
import { showErrorMessage } from '../../ui/messages/messages'
import { useStore } from '../../ui/use-store'
import cards from '../cards/cards.module.css'
import { CollectionDesignCard } from '../cards/design-card'
import { collectionDesignsProvider } from '../collections/collection-queries'
import { openPublicDesign } from '../collections/open-public-design'
import { designerById } from '../designers/designer-queries'
import { type BrandShowcaseConfig, brandShowcaseConfigFromMap } from './brand-config'
import { type BrandOffer, brandOffersProvider, refreshOffers } from './brand-offers'
import { OffersPager } from './offers-pager'
import styles from './showcase.module.css'
import {
  BrandHeroCard,
  BrandLogo,
  OffersFallbackCard,
  SectionMessage,
  ShowcaseSection,
} from './showcase-pieces'
import { ShowcaseRow } from './showcase-row'
import { PlaylistVideoCard } from './video-card'
import { clearPlaylistCache, playlistVideosProvider, VideosNotConfigured } from './video-playlists'

/**
 * The queries of this page run even when the browser reports no connection, so that cached data
 * can answer, and they show a failure at once instead of after several retries.
 */
const queryOptions = { networkMode: 'always', retry: false } as const
const source = 'corvel_showcase'

/**
 * The check sits outside `Showcase`, so that its hooks do not run while the page is unavailable:
 * no queries start and no screen view is logged.
 */
export function ShowcaseScreen() {
  if (isBrandShowcaseVisible(signedInUser()?.uid)) return <Showcase />
  return (
    <div className={styles.page}>
      <PageBar title={translateKey('corvel_showcase.title')} />
      <main className={cards.notice}>
        <BrandLogo />
        <p>{translateKey('corvel_showcase.unavailable')}</p>
      </main>
    </div>
  )
}

function Showcase() {
  // The empty dependency list logs both events once per mount, not again when the designer or the
  // offers arrive.
  useEffect(() => {
    void logAnalyticsEvent('screen_view', { firebase_screen: 'corvel_beads' })
    void logAnalyticsEvent('brand_showcase_screen', { brand_key: 'corvel' })
  }, [])
  const designerId = readRemoteConfigString('corvel_designer_id').trim()
  const { data: designer } = useQuery({ ...designerById(designerId), ...queryOptions })
  // The config is derived again on each render. Until the designer has loaded, the record is
  // `undefined` and just the collection id from remote config is passed. Once the record arrives
  // the ids can change, and the sections' queries follow them.
  const config = brandShowcaseConfigFromMap(
    designer?.record.brandShowcase,
    readRemoteConfigString('corvel_collection_id'),
  )
  const { refresh, isRefreshing } = useRefresh(config, designerId)
  return (
    <div className={styles.page}>
      <div className={styles.bar}>
        <PageBar title={translateKey('corvel_showcase.title')} />
        <IconPress
          icon={<Refresh />}
          label={translateKey('corvel_showcase.refresh')}
          disabled={isRefreshing}
          data-refreshing={isRefreshing}
          className={styles.refresh}
          onClick={() => void refresh()}
        />
      </div>
      <main>
        <BrandHeroCard
          name={designer?.name.trim() || config.displayName}
          description={designer?.bio?.trim() || translateKey('corvel_showcase.description')}
          onWebsite={() => openBrandWebsite(config, 'corvel_showcase_hero')}
        />
        <Offers config={config} />
        <Designs config={config} />
        <Videos config={config} />
      </main>
    </div>
  )
}

/**
 * The click is logged before the link is opened, so failed attempts count too. `from` tells the
 * hero card and the offers fallback apart.
 */
function openBrandWebsite({ brandKey, websiteUrl }: BrandShowcaseConfig, from: string): void {
  void logAnalyticsEvent('brand_website_click', { brand_key: brandKey, source: from })
  if (!openExternalLink(websiteUrl)) showErrorMessage(translateKey('corvel_showcase.website_launch_failed'))
}

/**
 * The busy flag stays set until the sources are renewed and the affected queries have fetched
 * again, and it disables the button meanwhile.
 */
function useRefresh(config: BrandShowcaseConfig, designerId: string) {
  const queries = useQueryClient()
  const [isRefreshing, setRefreshing] = useState(false)
  const { brandKey, youtubePlaylistId, featuredCollectionId } = config
  const refresh = async () => {
    setRefreshing(true)
    void logAnalyticsEvent('brand_showcase_refresh', { brand_key: brandKey, source: 'app_bar' })
    // All three must finish before the queries are invalidated. If the playlist were still cached,
    // `getPlaylistVideos` could answer the refetch with the old list. Offers are not invalidated
    // below, as they come from a store and not from a query.
    await Promise.all([syncPublicData(), refreshOffers(brandKey), clearPlaylistCache(youtubePlaylistId)])
    // Keys match by prefix: `['collection', id]` also covers longer keys that begin with these two
    // values.
    const changed = [
      designerById(designerId),
      { queryKey: ['collection', featuredCollectionId] },
      playlistVideosProvider(youtubePlaylistId),
    ]
    // Invalidated queries in use are fetched again, and the promise waits for them. A failed fetch
    // does not reject it; the section shows the error itself.
    await Promise.all(changed.map(({ queryKey }) => queries.invalidateQueries({ queryKey })))
    setRefreshing(false)
  }
  return { refresh, isRefreshing }
}

function Offers({ config }: { config: BrandShowcaseConfig }) {
  // The store can hold offers and an error at the same time. Offers win: they stay visible with a
  // notice below, and the fallback card appears just when the list is empty.
  const { offers, isLoading, error } = useStore(brandOffersProvider(config.brandKey))
  // Uses the same query description as `Designs`, so both share one cached result. The offers do
  // not wait for it: while it loads or after a failed first load, the pager gets an empty list of
  // pieces.
  const { data } = useQuery({
    ...collectionDesignsProvider(config.featuredCollectionId),
    ...queryOptions,
  })
  // Takes the event name first and returns the pager's handler, so that impressions and clicks
  // send the same fields.
  const logOffer = (event: string) => (offer: BrandOffer, position: number) =>
    void logAnalyticsEvent(event, { brand_key: config.brandKey, offer_id: offer.id, position })
  return (
    <ShowcaseSection
      title={translateKey('corvel_showcase.offers')}
      icon={<LocalOffer />}
      surface="pearl"
      width={920}
    >
      {offers.length > 0 ? (
        <>
          <OffersPager
            offers={offers}
            pieces={data?.designs ?? []}
            onSeen={logOffer('brand_offer_impression')}
            onOpen={logOffer('brand_offer_click')}
          />
          {error !== null && (
            <p className={styles.savedNotice}>{translateKey('corvel_showcase.saved_offers')}</p>
          )}
        </>
      ) : (
        <OffersFallbackCard
          isLoading={isLoading}
          onShop={() => openBrandWebsite(config, 'corvel_showcase_offers_fallback')}
        />
      )}
    </ShowcaseSection>
  )
}

function Designs({ config: { brandKey, featuredCollectionId } }: { config: BrandShowcaseConfig }) {
  const query = useQuery({ ...collectionDesignsProvider(featuredCollectionId), ...queryOptions })
  // `data` is missing while loading and after a failed first load, so the default keeps `designs`
  // a list. During a refresh the old cards stay, since `isPending` holds just until there is a
  // first result.
  const { data: { designs } = { designs: [] }, isPending, isError, refetch } = query
  return (
    <ShowcaseSection title={translateKey('corvel_showcase.designs')} icon={<GridView />} surface="packaging">
      {isPending ? (
        <SectionMessage text={translateKey('corvel_showcase.loading')} />
      ) : isError ? (
        <SectionMessage
          icon={<CloudOff />}
          text={translateKey('corvel_showcase.section_error')}
          onRetry={() => void refetch()}
        />
      ) : designs.length === 0 ? (
        <SectionMessage icon={<GridOff />} text={translateKey('corvel_showcase.empty_designs')} />
      ) : (
        <ShowcaseRow>
          {designs.map((design, position) => (
            <div key={design.id} className={styles.goldFrame} style={{ width: 176, borderRadius: 18 }}>
              <CollectionDesignCard
                design={design}
                onTap={() => {
                  // Not awaited, so that the design opens without waiting for analytics.
                  void logAnalyticsEvent('brand_design_click', {
                    brand_key: brandKey,
                    design_id: design.id,
                    design_name: design.name,
                    collection_id: featuredCollectionId,
                    position,
                    source,
                  })
                  openPublicDesign(design, featuredCollectionId, source)
                }}
              />
            </div>
          ))}
        </ShowcaseRow>
      )}
    </ShowcaseSection>
  )
}

function Videos({ config: { brandKey, youtubePlaylistId } }: { config: BrandShowcaseConfig }) {
  // The hook must run before the early return below, as React needs the same hooks in each render.
  // An empty playlist id disables the query, which then stays pending; the return keeps that from
  // showing as an endless spinner.
  const query = useQuery({
    ...playlistVideosProvider(youtubePlaylistId),
    ...queryOptions,
    enabled: youtubePlaylistId !== '',
  })
  // The error itself is needed here because its class matters: `getPlaylistVideos` passes
  // `VideosNotConfigured` on if it has no old list to give.
  const { data: videos = [], isPending, error, refetch } = query
  // Without a configured video service the section is hidden.
  if (!youtubePlaylistId || error instanceof VideosNotConfigured) return null
  return (
    <ShowcaseSection title={translateKey('corvel_showcase.tutorials')} icon={<PlayArrow />} surface="pearl">
      {isPending ? (
        <SectionMessage text={translateKey('corvel_showcase.loading')} />
      ) : error ? (
        <SectionMessage
          icon={<CloudOff />}
          text={translateKey('corvel_showcase.section_error')}
          onRetry={() => void refetch()}
        />
      ) : videos.length === 0 ? (
        <SectionMessage icon={<VideoLibrary />} text={translateKey('corvel_showcase.empty_videos')} />
      ) : (
        <ShowcaseRow>
          {videos.map((video) => (
            <div key={video.videoId} className={styles.goldFrame} style={{ width: 252, borderRadius: 10 }}>
              <PlaylistVideoCard
                video={video}
                variant="compact"
                onOpen={() =>
                  void logAnalyticsEvent('brand_tutorial_click', {
                    brand_key: brandKey,
                    video_id: video.videoId,
                    position: video.position,
                    source,
                  })
                }
              />
            </div>
          ))}
        </ShowcaseRow>
      )}
    </ShowcaseSection>
  )
}

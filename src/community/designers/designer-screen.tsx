/*
 * Shows one designer's page, with a header above two swipeable tabs for collections and designs.
 * The id from the route drives a query that reads the device first and then the cloud, and opening
 * the page also clears the designer's news mark. Both tab pages are mounted together in one
 * scrolling strip, whose current index is kept in the page memory. Each tab reads its content from
 * the device and reads it again whenever the public sync status changes.
 */
import Star from '@mui/icons-material/Star'
import ThumbUp from '@mui/icons-material/ThumbUp'
import { CircularProgress } from '@mui/material'
import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useEffect, useMemo, useRef } from 'react'
import { useParams } from 'react-router'
import { publicSyncStatus } from '../../account/sync/sync-state'
import { getDesignsByDesigner } from '../../library/design-repository'
import { storedDesign } from '../../model/stored-designs'
import { logError } from '../../platform/log'
import { PageBar } from '../../ui/controls/page-bar'
import { classes, Press } from '../../ui/controls/press'
import { tileGridColumns } from '../../ui/controls/tile-columns'
import { translateKey } from '../../ui/language/language'
import { rememberedOnPage, rememberOnPage } from '../../ui/page-memory'
import { useStore } from '../../ui/use-store'
import { CardGrid } from '../cards/card-grid'
import cards from '../cards/cards.module.css'
import { CollectionCard } from '../cards/collection-card'
import { CollectionDesignCard } from '../cards/design-card'
import { groundStyle } from '../cards/ground-style'
import pages from '../cards/pages.module.css'
import { usePages } from '../cards/use-pages'
import { getCollectionsByDesigner } from '../collections/collections-repository'
import { openPublicDesign } from '../collections/open-public-design'
import { DesignerAvatar } from './designer-avatar'
import { designerById } from './designer-queries'
import styles from './designer-screen.module.css'
import { markDesignerViewed } from './designer-updates'
import type { Designer } from './designers-repository'

/**
 * The query result and the news mark are independent: the mark is cleared even while the designer
 * is still loading or cannot be found.
 */
export function DesignerScreen() {
  const { id = '' } = useParams()
  // With `networkMode: 'always'` the query also runs offline, where it would otherwise be paused,
  // so a designer stored on this device still appears. A failed cloud fetch does not make the
  // query fail, because `refreshDesigners` catches it; the result is then null and the page says
  // that the designer was not found.
  const { data: designer, isPending } = useQuery({ ...designerById(id), networkMode: 'always' })
  useEffect(() => {
    // A failure is only logged, since the page can be read without this write.
    markDesignerViewed(id).catch((error) => logError('Error marking designer as viewed: ', error))
  }, [id])
  return (
    <div className={styles.page} style={groundStyle(id)}>
      <PageBar title={isPending ? 'Loading...' : ''} />
      {designer ? (
        <DesignerPages designer={designer} />
      ) : (
        <p className={cards.notice}>{isPending ? <CircularProgress /> : 'Designer not found'}</p>
      )}
    </div>
  )
}

/**
 * The order must match the array of pages in `DesignerPages`: the index links a tab to its page
 * through the ids, for example `tab-1` with `page-1`, and is also what the page memory stores.
 */
const tabs = ['designers.tab_collections', 'designers.tab_designs'] as const

/**
 * Mounted once the designer is known, so the strip exists from the first render of this component
 * and can start at the remembered tab, or at 0.
 */
function DesignerPages({ designer }: { designer: Designer }) {
  const strip = useRef<HTMLDivElement>(null)
  const { current, show } = usePages(strip, rememberedOnPage('tab', 0))
  // Covers changes made by swiping, where no tab is pressed.
  useEffect(() => rememberOnPage('tab', current), [current])
  return (
    <main className={styles.main}>
      <Header designer={designer} />
      <div role="tablist" className={styles.tabs}>
        {tabs.map((name, tab) => (
          <Press
            key={name}
            role="tab"
            id={`tab-${tab}`}
            aria-controls={`page-${tab}`}
            aria-selected={tab === current}
            className={styles.tab}
            onClick={() => {
              rememberOnPage('tab', tab) // immediately, because the user may open a design before the strip has stopped scrolling
              show(tab)
            }}
          >
            {translateKey(name)}
          </Press>
        ))}
      </div>
      <div ref={strip} className={classes(pages.strip, styles.pages)}>
        {[<Collections key="collections" {...designer} />, <Designs key="designs" {...designer} />].map(
          (page, tab) => (
            <div
              key={tab}
              role="tabpanel"
              id={`page-${tab}`}
              aria-labelledby={`tab-${tab}`}
              className={styles.tabPage}
              data-shown={tab === current}
            >
              {page}
            </div>
          ),
        )}
      </div>
    </main>
  )
}

function Header({ designer }: { designer: Designer }) {
  // A whole rating is given one decimal, so 4 is shown as 4.0, while 4.25 stays as it is. A
  // missing rating arrives here as 0 and reads 0.0.
  const { name, bio, designCount, rating } = designer
  return (
    <header className={styles.header}>
      <DesignerAvatar designer={designer} size={80} />
      <div>
        <h1>
          <bdi>{name}</bdi>
        </h1>
        {bio && (
          <p>
            <bdi>{bio}</bdi>
          </p>
        )}
        <div className={styles.figures}>
          <Figure icon={<ThumbUp />}>{designCount} Likes</Figure>
          <Figure icon={<Star />}>{Number.isInteger(rating) ? rating.toFixed(1) : rating} Rating</Figure>
        </div>
      </div>
    </header>
  )
}

/**
 * The `bdi` keeps the number and its label together in right-to-left languages.
 */
const Figure = ({ icon, children }: { icon: ReactNode; children: ReactNode }) => (
  <span className={styles.figure}>
    {icon}
    <bdi>{children}</bdi>
  </span>
)

/** On a first visit the content may still be loading. */
function Nothing({ text }: { text: string }) {
  // The spinner depends on the sync status alone, so once the status is no longer `syncing` an
  // empty list shows the text.
  const isComing = useStore(publicSyncStatus) === 'syncing'
  return <p className={cards.notice}>{isComing ? <CircularProgress /> : text}</p>
}

/**
 * Receives a spread `Designer`. Spreading copies the instance's own fields, `id` and `record`, but
 * not getters such as `name`, so a tab that needs those must take the designer itself.
 */
function Collections({ id }: Pick<Designer, 'id'>) {
  // The status is not used in the calculation. It is a dependency so that a finished sync discards
  // the memoized list.
  const sync = useStore(publicSyncStatus)
  // biome-ignore lint/correctness/useExhaustiveDependencies: read again after each sync.
  const collections = useMemo(() => getCollectionsByDesigner(id), [id, sync])
  if (collections.length === 0) return <Nothing text="No collections found" />
  return (
    <CardGrid columns={tileGridColumns(0, 196, 2, 6)}>
      {collections.map((collection) => (
        <CollectionCard key={collection.id} collection={collection} />
      ))}
    </CardGrid>
  )
}

/**
 * Looks up the stored design for each entry found and drops entries that have none: `?? []` turns
 * a missing one into an empty array, which `flatMap` removes. Three entries with one missing give
 * two cards.
 */
function Designs({ id }: Pick<Designer, 'id'>) {
  const sync = useStore(publicSyncStatus)
  // biome-ignore lint/correctness/useExhaustiveDependencies: read again after each sync.
  const designs = useMemo(
    () => getDesignsByDesigner(id).flatMap((design) => storedDesign(design.id) ?? []),
    [id, sync],
  )
  if (designs.length === 0) return <Nothing text="No designs found" />
  return (
    <CardGrid columns={tileGridColumns(0, 168, 2, 6)}>
      {designs.map((design) => (
        <CollectionDesignCard
          key={design.id}
          design={design}
          onTap={() => openPublicDesign(design, design.collectionId, 'designer')}
        />
      ))}
    </CardGrid>
  )
}

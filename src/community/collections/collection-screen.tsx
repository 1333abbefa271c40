/*
 * Shows the collection named in the route, with a header and a grid of its designs that can be
 * filtered by layout. `CollectionScreen` queries the collection first, and `CollectionDesigns`
 * mounts and queries the designs only once it exists, so the header can appear while the designs
 * are still loading. The chosen filter is written to the page memory as well as to state, and is
 * read back from there when the section mounts.
 */
import ArrowBack from '@mui/icons-material/ArrowBack'
import OpenInNew from '@mui/icons-material/OpenInNew'
import { Button, Chip, CircularProgress } from '@mui/material'
import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { useParams } from 'react-router'
import type { DesignDocument } from '../../model/design-document'
import { layoutOfDesign } from '../../model/layout-of-design'
import { IconPress } from '../../ui/controls/icon-press'
import { tileGridColumns } from '../../ui/controls/tile-columns'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { closePage } from '../../ui/navigation'
import { rememberedOnPage, rememberOnPage } from '../../ui/page-memory'
import { CardGrid } from '../cards/card-grid'
import cards from '../cards/cards.module.css'
import { CollectionDesignCard, Tags } from '../cards/design-card'
import { groundStyle } from '../cards/ground-style'
import { CollectionCover } from '../pictures/card-picture'
import { collectionDesignsProvider, collectionDetailProvider } from './collection-queries'
import styles from './collection-screen.module.css'
import type { CollectionModel } from './collections-repository'
import { parseDescriptionLink } from './description-link'
import { openCollectionLink } from './open-collection-link'
import { openPublicDesign } from './open-public-design'

export function CollectionScreen() {
  const { id = '' } = useParams()
  // React Query pauses queries without a connection by default. The loader can answer from this
  // device, so it must run offline too.
  const { data: collection, isPending } = useQuery({ ...collectionDetailProvider(id), networkMode: 'always' })
  return (
    <main className={styles.page} style={groundStyle(collection?.designerId ?? null)}>
      <IconPress
        icon={<ArrowBack className={styles.arrow} />}
        label={translateKey('app.back')}
        className={styles.back}
        onClick={closePage}
      />
      {collection ? (
        <>
          <CollectionHeader collection={collection} />
          <CollectionDesigns id={id} />
        </>
      ) : (
        <p className={cards.notice} style={{ paddingTop: 96 }}>
          {isPending ? <CircularProgress /> : translateKey('collections.not_found')}
        </p>
      )}
    </main>
  )
}

function CollectionHeader({ collection }: { collection: CollectionModel }) {
  // The description is not shown as text; it only supplies the button's label and target. Without
  // a link there is no button, even if the description has text, and a link with no text before it
  // gets the label "Visit Link".
  const { label, url } = parseDescriptionLink(collection.description)
  return (
    <header>
      <div className={styles.cover}>
        <CollectionCover collection={collection} />
      </div>
      <div className={styles.title}>
        <h1>
          <bdi>{collection.name}</bdi>
        </h1>
        {url && (
          <Button
            variant="contained"
            startIcon={<OpenInNew />}
            onClick={() => openCollectionLink(collection, url)}
          >
            <bdi>{label ?? 'Visit Link'}</bdi>
          </Button>
        )}
      </div>
      {collection.tags.length > 0 && (
        <div className={styles.tags}>
          <Tags tags={collection.tags} />
        </div>
      )}
    </header>
  )
}

function CollectionDesigns({ id }: { id: string }) {
  // Two kinds of failure arrive here. `error` is set when the loader throws, as it does if a
  // failure left no designs at all, and its notice replaces the whole section. `failure` inside
  // `data` means that some designs are missing, and the same notice then stands below those that
  // were loaded.
  const { data, error, isFetching, refetch } = useQuery({
    ...collectionDesignsProvider(id),
    networkMode: 'always',
  })
  // Holds the ID of a layout, or null for all designs. The function form reads the page memory on
  // mounting and not on each render.
  const [chosen, setChosen] = useState<string | null>(() => rememberedOnPage('filter', null))
  const failureNotice = (
    <p className={cards.notice} role="alert">
      {translateKey('design_picker.load_error')}
      <br />
      <Button disabled={isFetching} onClick={() => void refetch()}>
        {translateKey('common.retry')}
      </Button>
    </p>
  )
  if (error) return failureNotice
  if (!data) {
    return (
      <p className={cards.notice}>
        <CircularProgress />
      </p>
    )
  }
  const { designs, failure } = data
  // Collects each layout once, in the order of first appearance, because setting a key again keeps
  // its place in a Map. Designs with the layouts A, B, A give the chips A and B.
  const layouts = new Map(designs.map(layoutOfDesign).map((layout) => [layout.id, layout.displayName]))
  // The collection may no longer contain a design of the chosen kind.
  const filter = chosen !== null && layouts.has(chosen) ? chosen : null
  // Both places must change together: the state renders the new selection, and the memory supplies
  // it when the section mounts again.
  const choose = (layout: string | null) => {
    rememberOnPage('filter', layout)
    setChosen(layout)
  }
  // Filtering keeps the collection's order, in which the loader returns the designs.
  const visibleDesigns = designs.filter((design) => filter === null || layoutOfDesign(design).id === filter)
  // The first chip stands for all designs. Its null equals `filter` when nothing is chosen, so it
  // is highlighted without a special case.
  const chips = [[null, translateKey('collections.filter_all')] as const, ...layouts]
  return (
    <section>
      <div className={styles.heading}>
        <h2>{translateKey('collections.designs_title')}</h2>
        <span className={styles.count}>{countText(visibleDesigns.length, designs.length)}</span>
      </div>
      <div className={styles.filters}>
        {translateKey('collections.filter_label')}
        {chips.map(([layout, name]) => (
          <Chip
            key={layout}
            label={name}
            color={layout === filter ? 'primary' : 'default'}
            aria-pressed={layout === filter}
            onClick={() => choose(layout)}
          />
        ))}
      </div>
      <DesignGrid key={filter} designs={visibleDesigns} collectionId={id} />
      {failure !== null && failureNotice}
    </section>
  )
}

/**
 * The noun follows the total and not the number shown: 1 of 12 takes the plural, 1 of 1 the
 * singular.
 */
const countText = (shown: number, total: number) =>
  `${fillPlaceholders(translateKey('design_picker.showing_count'), { shown, total })} ${translateKey(
    total === 1 ? 'collections.design_singular' : 'collections.design_plural',
  )}`

/**
 * `CollectionDesigns` uses the filter as this component's key, so choosing another layout mounts a
 * new grid instead of updating the old one.
 */
const DesignGrid = ({
  designs,
  collectionId,
}: {
  /**
   * Already filtered by the caller. The order of the cards is the order of this list.
   */
  designs: readonly DesignDocument[]
  collectionId: string
}) => (
  <div className={styles.appearing}>
    <CardGrid columns={tileGridColumns(0, 172, 2, 6)}>
      {designs.map((design) => (
        <CollectionDesignCard
          key={design.id}
          design={design}
          onTap={() => openPublicDesign(design, collectionId)}
        />
      ))}
    </CardGrid>
  </div>
)

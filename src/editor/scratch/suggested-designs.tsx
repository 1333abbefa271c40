/*
 * Offers designs from a configured collection as a horizontal strip of tiles. The query result is
 * filtered to designs that fit the scratch and cut to a maximum; tapping a tile loads that design,
 * opens the pane and tells the parent to close.
 */
import { Typography } from '@mui/material'
import { useQuery } from '@tanstack/react-query'
import { collectionDesignsProvider } from '../../community/collections/collection-queries'
import { SuggestedDesignTile } from '../../library/design-tiles'
import { isClipboardCompatible } from '../../library/picker/design-picker-state'
import type { DesignDocument } from '../../model/design-document'
import { readRemoteConfigString } from '../../services/remote-config'
import { ScrollStrip } from '../../ui/controls/scroll-strip'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showSuccessMessage } from '../../ui/messages/messages'
import { effectiveStaggerLayout } from '../state/stitch-state'
import { loadScratchFromDesign } from './scratch-grid-store'
import { showScratchPane } from './scratch-pane'

const maxDesigns = 20

/** Designs to copy beads from. Hidden when there are fewer than two. */
export function SuggestedDesigns({ onChosen }: { onChosen: () => void }) {
  const { data, isPending } = useQuery(
    collectionDesignsProvider(readRemoteConfigString('clipboard_collection_id')),
  )
  // Reserves some height during loading, so the list below moves less when the tiles arrive.
  if (isPending) return <div style={{ height: 96 }} />
  // Filters before cutting, so unsuitable designs use up no places: of 30 designs with 5
  // unsuitable, the first 20 of the other 25 are shown. A failed query has no data and gives an
  // empty list, which hides the strip.
  const designs = (data?.designs ?? []).filter(isClipboardCompatible).slice(0, maxDesigns)
  if (designs.length < 2) return null
  const choose = (design: DesignDocument) => {
    // Loaded before the pane opens, so the pane already has this design to show.
    loadScratchFromDesign(design, effectiveStaggerLayout())
    showScratchPane()
    showSuccessMessage(fillPlaceholders(translateKey('clipboard.loaded_design'), { name: design.name }))
    onChosen()
  }
  return (
    <>
      <Typography component="h3" sx={{ padding: '12px 24px 4px', fontSize: 14, fontWeight: 600 }}>
        {translateKey('clipboard.suggested_designs')}
      </Typography>
      <ScrollStrip axis="horizontal" arrows="none" inset={24}>
        <div style={{ display: 'flex', gap: 12, height: 122 }}>
          {designs.map((design) => (
            <SuggestedDesignTile key={design.id} design={design} onTap={() => choose(design)} />
          ))}
        </div>
      </ScrollStrip>
    </>
  )
}

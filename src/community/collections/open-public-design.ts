/*
 * Opens a design by navigating to the `home` route with its ID in the query; the design itself is
 * not handed over. `refusalOf` decides first, and if it returns a message, this is shown and
 * neither logging nor navigation takes place. Otherwise the selection is logged without waiting
 * for the result, and the page changes.
 */
import { userProfileStream } from '../../account/profile/profile-stream'
import type { DesignDocument } from '../../model/design-document'
import { layoutOfDesign } from '../../model/layout-of-design'
import { logAnalyticsEvent } from '../../services/analytics'
import { type MessageTone, showMessage } from '../../ui/messages/messages'
import { pushNamedRoute } from '../../ui/navigation'

/** Opens another person's design in the editor. Saving it creates a copy. */
export function openPublicDesign(design: DesignDocument, collectionId: string | null, source?: string): void {
  const refusal = refusalOf(design)
  if (refusal) {
    showMessage(refusal.text, { tone: refusal.tone })
    return
  }
  logDesignSelected(design, collectionId, source)
  pushNamedRoute('home', { query: { loadDesignId: design.id ?? undefined } })
}

/**
 * Returns null when the design may be opened. The profile's state is read once and not awaited, so
 * a tap while it is loading is refused and has to be repeated.
 */
function refusalOf({ id }: DesignDocument): { readonly text: string; readonly tone: MessageTone } | null {
  if (!id) return { text: 'Cannot open a design without an ID.', tone: 'red' }
  const { status } = userProfileStream.getState()
  if (status === 'loading') return { text: 'Loading user data...', tone: 'orange' }
  if (status === 'failed') return { text: 'Could not verify access. Please try again.', tone: 'red' }
  // Any status other than the three handled here lets the design open.
  return status === 'none' ? { text: 'Please log in to view designs.', tone: 'red' } : null
}

/**
 * Sends a general selection event and a second one with the design's details. `source` stays
 * undefined when the caller gives none.
 */
function logDesignSelected(design: DesignDocument, collectionId: string | null, source?: string): void {
  const layout = layoutOfDesign(design)
  void logAnalyticsEvent('select_content', { content_type: 'design', item_id: design.id })
  void logAnalyticsEvent('design_selected_from_collection', {
    design_id: design.id,
    design_name: design.name,
    pattern_id: layout.id,
    pattern_name: layout.displayName,
    base_stitch_style: layout.stitchStyle,
    dimensions: `${design.rows}x${design.columns}`,
    collection_id: collectionId,
    source,
  })
}

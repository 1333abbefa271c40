/*
 * Draws the screen where the user browses designs by tab, text, stitch and folder, and acts on the
 * one they pick. The address holds the mode, the origin and the open folder, while tab, search
 * text and stitch live in component state; together they form the filter for filteredDesigns.
 * Personal designs come from storage, purchased ones from a query that waits until their tab is
 * shown. A pick goes to the picker actions, which load the design and then leave the screen by the
 * page count given here. In clipboard mode a pick loads the beads at once, without the action
 * dialog.
 */
import ErrorOutline from '@mui/icons-material/ErrorOutlineOutlined'
import Folder from '@mui/icons-material/Folder'
import FolderOpen from '@mui/icons-material/FolderOpenOutlined'
import Inbox from '@mui/icons-material/InboxOutlined'
import PhotoLibrary from '@mui/icons-material/PhotoLibraryOutlined'
import Refresh from '@mui/icons-material/Refresh'
import SearchOff from '@mui/icons-material/SearchOff'
import Share from '@mui/icons-material/ShareOutlined'
import ShoppingBag from '@mui/icons-material/ShoppingBagOutlined'
import { Box, Button, CircularProgress, type Theme, Typography } from '@mui/material'
import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useLayoutEffect, useMemo, useRef, useState } from 'react'
import { useSearchParams } from 'react-router'
import { userProfileStream } from '../../account/profile/profile-stream'
import { readTextList } from '../../basics/record-readers'
import { confirmOtherDesign } from '../../editor/screen/pattern-questions'
import { storedDesign } from '../../model/stored-designs'
import { openNewDesignDialog } from '../../new-design/new-design-dialog'
import { signedInUser } from '../../platform/cloud/session'
import { isDesignSharingEnabled } from '../../services/feature-switches'
import { PageBar } from '../../ui/controls/page-bar'
import { Press } from '../../ui/controls/press'
import { type FlowHost, useFlowHost } from '../../ui/flow-host'
import { fillPlaceholders, isolatedName, translateKey } from '../../ui/language/language'
import { confirm } from '../../ui/messages/confirm'
import { clearOfMessages } from '../../ui/messages/message-place'
import { showMessage } from '../../ui/messages/messages'
import { closePages, goToLocation, pushNamedRoute, routeLocation } from '../../ui/navigation'
import { useStore } from '../../ui/use-store'
import { type DesignSummary, getDesignsByIds, summaryOf } from '../design-repository'
import { FolderGrid } from '../folders/folder-grid'
import { designFolders } from '../folders/folder-store'
import { moveDesignToFolder } from '../folders/move-to-folder-dialog'
import { type DesignAction, openDesignActions } from './design-action-dialog'
import { DesignList } from './design-list'
import styles from './design-picker.module.css'
import {
  type DesignFilter,
  type DesignPickerTab,
  filteredDesigns,
  isClipboardCompatible,
  usePersonalDesigns,
} from './design-picker-state'
import { FirstDownloadNotice } from './first-download-notice'
import {
  canWeave,
  deletePickedDesign,
  loadDesignIntoClipboard,
  openDesignAsCopy,
  openDesignForEditing,
  openDesignForWeaving,
  type PickerHost,
  returnToEditor,
} from './picker-actions'
import { SearchHeader } from './search-header'

/**
 * The open folder is left out because the address already holds it; a second copy in state could
 * disagree with it after "back".
 */
type View = Omit<DesignFilter, 'openFolderId'>

/** Lets the user pick a design to open it, or to put its beads on the editor's clipboard. */
export function DesignPickerScreen() {
  const [query] = useSearchParams()
  const isClipboard = query.get('mode') === 'clipboard'
  const isOverEditor = query.get('origin') === 'home'
  // An open folder is a page in the history, so that "back" closes it.
  const folderInAddress = query.get('folder')
  // An address that names a folder starts on the folders tab, because the folder is ignored on the
  // other tabs.
  const [view, setView] = useState<View>(() => ({
    tab: folderInAddress === null ? 'all' : 'folders',
    searchText: '',
    stitchFilter: null,
  }))
  const { tab, searchText, stitchFilter } = view
  // A folder still in the address has no effect once another tab is chosen, so it cannot narrow
  // that tab's designs while the page is closing.
  const openFolderId = tab === 'folders' ? folderInAddress : null

  const personal = usePersonalDesigns()
  // The hook runs on each render, as React requires; the argument is what holds back the fetch
  // until the tab is shown.
  const purchased = usePurchasedDesigns(tab === 'purchased')
  const folders = useStore(designFolders)
  // Only the purchased tab swaps the source. The shared tab filters the personal designs by their
  // origin. The folders are a dependency because moving or removing a folder can change which
  // designs match.
  const designs = useMemo(
    () =>
      filteredDesigns(tab === 'purchased' ? purchased.designs : personal, { ...view, openFolderId }, folders),
    [tab, purchased.designs, personal, view, openFolderId, folders],
  )

  const scroller = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: another filter or folder scrolls to the top.
  useLayoutEffect(() => {
    // A layout effect runs before the browser paints, so the new list is not seen at the old
    // offset. Each setView makes a new object, so pressing the current tab again also scrolls to
    // the top.
    scroller.current!.scrollTop = 0
  }, [view, openFolderId])

  const { host } = useFlowHost()
  const picker: PickerHost = {
    showMessage,
    confirmOtherDesign,
    // An open folder adds a second page above the editor. Coming from the editor, the picker alone
    // gives 1 and an open folder gives 2; without that origin it is 0, and returnToEditor replaces
    // the page instead of going back.
    pagesOverEditor: () => (isOverEditor ? (folderInAddress === null ? 1 : 2) : 0),
  }
  // Passed on when a folder opens or closes. Without the mode the folder page would stop being a
  // clipboard picker, and without the origin pagesOverEditor would answer 0.
  const baseQuery = { origin: query.get('origin') ?? undefined, mode: query.get('mode') ?? undefined }
  const openFolder = (folder: string) => pushNamedRoute('designPicker', { query: { ...baseQuery, folder } })
  // Goes back one page if it can. When there is no page to go back to, for instance after the
  // folder's address was opened directly, it goes to the picker's address without a folder.
  const closeFolder = () => {
    if (!closePages(1)) goToLocation(routeLocation('designPicker', { query: baseQuery }))
  }
  // Leaves the open folder first, so that its page does not stay in the history under another tab.
  // This also applies to pressing the folders tab, which then shows the folder grid again.
  const selectTab = (next: DesignPickerTab) => {
    if (folderInAddress !== null) closeFolder()
    setView({ ...view, tab: next })
  }

  // A dialog that ends without a new design leaves the user in the picker.
  async function startNewDesign() {
    if (await openNewDesignDialog()) returnToEditor(picker)
  }
  // Collects the actions that do not apply, asks the user, and runs the one chosen; any other
  // answer does nothing. Editing, weaving and copying get the picker host, because they may ask
  // about unsaved work and return to the editor on success. Sharing and moving get the flow host.
  // A purchased design that may not be passed on, for example, hides both "move" and "share".
  async function openActions(design: DesignSummary) {
    // Only the user's own designs can be in folders.
    const hidden: DesignAction[] = tab === 'purchased' ? ['move'] : []
    if (!canBeShared(design)) hidden.push('share')
    if (!canWeave(design)) hidden.push('weave')
    const action = await openDesignActions(design, hidden)
    if (action === 'edit') await openDesignForEditing(design, picker)
    if (action === 'weave') await openDesignForWeaving(design, picker)
    if (action === 'copy') await openDesignAsCopy(design, picker)
    if (action === 'share') await sendDesign(design, host)
    if (action === 'move') await moveDesignToFolder(design, host)
  }
  // The list is not touched here: usePersonalDesigns watches the stored designs and renders again
  // when they change.
  async function confirmDeleteDesign(design: DesignSummary) {
    const agreed = await confirm({
      title: translateKey('design_picker.delete_title'),
      text: fillPlaceholders(translateKey('design_picker.delete_confirm'), {
        name: isolatedName(design.name),
      }),
      action: translateKey('design_picker.delete'),
      danger: true,
    })
    if (agreed) await deletePickedDesign(design, picker)
  }

  // New designs can be started from the "all" tab or inside an open folder, but not while picking
  // for the clipboard.
  const canCreate = !isClipboard && (tab === 'all' || openFolderId !== null)
  const isSearched = searchText !== '' || stitchFilter !== null
  // Without a search, an empty list that offers a new design is still drawn as a list, or the
  // entry for creating one would vanish. With no designs on the "all" tab this is false; after a
  // search without matches it is true.
  const isEmpty = designs.length === 0 && (isSearched || !canCreate)
  const title = isClipboard ? 'clipboard.design_picker_title' : 'design_picker.title'
  // The order of the cases below matters. Purchased designs that are loading or failed also give
  // an empty list, so their placeholder is chosen before the empty view, which would wrongly say
  // that there are none.
  return (
    <Box sx={{ display: 'flex', flexDirection: 'column', height: '100dvh' }}>
      {openFolderId === null ? (
        <PageBar title={translateKey(title)} />
      ) : (
        <PageBar
          title={<FolderTitle name={folders.folders.get(openFolderId)?.name} />}
          onBack={closeFolder}
        />
      )}
      <Box
        component="main"
        ref={scroller}
        sx={{ position: 'relative', flex: 1, minHeight: 0, overflowY: 'auto', overflowX: 'hidden' }}
      >
        <Box sx={searchStyles}>
          <SearchHeader
            searchText={searchText}
            stitchFilter={stitchFilter}
            onSearch={(text) => setView({ ...view, searchText: text })}
            onFilter={(stitch) => setView({ ...view, stitchFilter: stitch })}
          />
        </Box>
        {tab !== 'purchased' && <FirstDownloadNotice />}
        {tab === 'folders' && openFolderId === null ? (
          <FolderGrid
            designs={personal}
            searchText={searchText}
            stitchFilter={stitchFilter}
            editable={!isClipboard}
            onOpenFolder={openFolder}
          />
        ) : tab === 'purchased' && purchased.state !== 'loaded' ? (
          <PurchasedPlaceholder state={purchased.state} onRetry={purchased.retry} />
        ) : isEmpty ? (
          <EmptyView of={isSearched ? 'search' : openFolderId !== null ? 'folder' : tab} />
        ) : (
          <DesignList
            designs={designs}
            onNew={canCreate ? startNewDesign : undefined}
            onOpen={(design) => (isClipboard ? loadDesignIntoClipboard(design, picker) : openActions(design))}
            onDelete={isClipboard || tab === 'purchased' ? undefined : confirmDeleteDesign}
            unavailable={isClipboard ? whyNotOnClipboard : undefined}
          />
        )}
      </Box>
      <Tabs tab={tab} onSelect={selectTab} />
    </Box>
  )
}

/** A design that was received as a gift cannot be passed on. */
const canBeShared = ({ id }: DesignSummary) =>
  isDesignSharingEnabled(signedInUser()?.uid) && storedDesign(id)?.data.canReshare !== false

/**
 * Looks the design up again, since the summary is not what sendGift takes; if it is no longer
 * stored, nothing happens. The sharing code is imported on first use, which keeps it out of the
 * picker's own load.
 */
async function sendDesign({ id }: DesignSummary, host: FlowHost): Promise<void> {
  const design = storedDesign(id)
  if (!design) return
  const { sendGift } = await import('../../community/sharing/send-gift')
  await sendGift(design, host)
}

/** Stays visible while scrolling, if the screen is high enough. */
const searchStyles = {
  // An opaque background keeps the designs from showing through the header as they scroll beneath
  // it.
  background: (theme: Theme) => theme.palette.background.default,
  '@media (min-height: 560px)': { position: 'sticky', top: 0, zIndex: 1 },
}

/**
 * Undefined means that the design can be picked. A design in "triangle" stitch gets the text
 * instead, a "brick" one does not.
 */
const whyNotOnClipboard = (design: DesignSummary) =>
  isClipboardCompatible(design) ? undefined : translateKey('clipboard.incompatible_design')

/**
 * The name is undefined when the folder map has no entry for the open id, as for the unfiled
 * designs. The name sets its own text direction, and the slash is hidden from screen readers.
 */
function FolderTitle({ name }: { name: string | undefined }) {
  return (
    <Box component="span" sx={{ display: 'flex', alignItems: 'center', gap: 1 }}>
      <Folder color="primary" />
      <span aria-hidden>/</span>
      <Box component="span" dir="auto" sx={{ overflow: 'hidden', textOverflow: 'ellipsis' }}>
        {name ?? translateKey('design_folders.unfiled')}
      </Box>
    </Box>
  )
}

/**
 * The order here is the order in the tab bar. The keys must be DesignPickerTab values: Tabs casts
 * them, so the compiler would not notice a wrong one.
 */
const tabs = {
  all: { icon: PhotoLibrary, name: 'design_picker.tab_all' },
  folders: { icon: Folder, name: 'design_picker.tab_folders' },
  shared: { icon: Share, name: 'design_picker.tab_shared' },
  purchased: { icon: ShoppingBag, name: 'design_picker.tab_purchased' },
} as const

function Tabs({ tab, onSelect }: { tab: DesignPickerTab; onSelect: (tab: DesignPickerTab) => void }) {
  return (
    <nav className={styles.tabs} {...clearOfMessages}>
      {Object.entries(tabs).map(([value, { icon: Icon, name }]) => (
        <Press
          key={value}
          className={styles.tab}
          aria-current={value === tab ? 'page' : undefined}
          onClick={() => onSelect(value as DesignPickerTab)}
        >
          <Icon />
          {translateKey(name)}
        </Press>
      ))}
    </nav>
  )
}

const generic = {
  icon: Inbox,
  title: 'design_picker.empty_generic_title',
  body: 'design_picker.empty_generic_body',
} as const

/**
 * Needs an entry for each DesignPickerTab, because the screen passes the tab itself as the key.
 * "search" and "folder" are extra cases that take precedence over the tab, in that order.
 */
const emptyViews = {
  search: {
    icon: SearchOff,
    title: 'design_picker.empty_search_title',
    body: 'design_picker.empty_search_body',
  },
  all: generic,
  folders: generic,
  shared: {
    icon: Share,
    title: 'design_picker.empty_shared_title',
    body: 'design_picker.empty_shared_body',
  },
  purchased: {
    icon: ShoppingBag,
    title: 'design_picker.empty_purchased_title',
    body: 'design_picker.empty_purchased_body',
  },
  folder: {
    icon: FolderOpen,
    title: 'design_picker.empty_folder_title',
    body: 'design_picker.empty_folder_body',
  },
} as const

function EmptyView({ of }: { of: keyof typeof emptyViews }) {
  const { icon: Icon, title, body } = emptyViews[of]
  return (
    <Notice>
      <Icon sx={{ fontSize: 64, color: 'text.secondary' }} />
      <Typography component="h2" sx={{ fontSize: 18, fontWeight: 600 }}>
        {translateKey(title)}
      </Typography>
      <Typography color="textSecondary">{translateKey(body)}</Typography>
    </Notice>
  )
}

interface PurchasedPlaceholderProps {
  /**
   * "loaded" is missing because the screen draws the designs or the empty view then.
   */
  readonly state: 'loading' | 'failed'
  readonly onRetry: () => void
}

/**
 * Retrying a query that has no data yet sets it back to pending, so the spinner replaces the
 * button until the next result.
 */
function PurchasedPlaceholder({ state, onRetry }: PurchasedPlaceholderProps) {
  if (state === 'loading') {
    return (
      <Notice>
        <CircularProgress />
      </Notice>
    )
  }
  return (
    <Notice>
      <ErrorOutline color="error" sx={{ fontSize: 64 }} />
      <Typography sx={{ fontWeight: 700 }}>{translateKey('design_picker.load_error')}</Typography>
      <Button variant="contained" startIcon={<Refresh />} onClick={onRetry}>
        {translateKey('design_picker.retry')}
      </Button>
    </Notice>
  )
}

function Notice({ children }: { children: ReactNode }) {
  return (
    <Box
      sx={{
        display: 'flex',
        flexDirection: 'column',
        alignItems: 'center',
        gap: 1.5,
        maxWidth: 360,
        marginInline: 'auto',
        padding: '48px 24px',
        textAlign: 'center',
      }}
    >
      {children}
    </Box>
  )
}

/** The purchased designs listed in the user's profile. They are fetched when their tab is opened. */
function usePurchasedDesigns(isShown: boolean) {
  const { profile } = useStore(userProfileStream)
  const ids = readTextList(profile?.record.purchasedDesignIds)
  // The ids are part of the key, so a changed list of purchases is fetched anew, while an
  // unchanged one is served from the cache without going stale. With retries off and the network
  // mode "always", being offline leads to the error and its button rather than to an endless
  // spinner.
  const { data, isError, refetch } = useQuery({
    queryKey: ['purchased designs', ids],
    queryFn: async () => {
      const { designs: found } = await getDesignsByIds(ids)
      // Finding nothing for a list that has ids counts as a failure, so the user can retry instead
      // of reading that there are no purchases. If only two of three are found, those two are
      // shown without an error.
      if (found.length === 0) throw new Error('None of the purchased designs could be fetched.')
      return found.map((design) => summaryOf(design.id!, design))
    },
    enabled: isShown && ids.length > 0,
    retry: false,
    networkMode: 'always',
    staleTime: Number.POSITIVE_INFINITY,
  })
  // The query is disabled when there are no ids and would stay pending for good, so that case
  // counts as loaded. Data is checked before the error, so designs already fetched stay visible if
  // a later fetch fails.
  const state = ids.length === 0 || data ? 'loaded' : isError ? 'failed' : 'loading'
  return { designs: data ?? noDesigns, state, retry: () => void refetch() } as const
}

/**
 * One shared array keeps its identity between renders; a new one each time would make the screen's
 * useMemo filter again.
 */
const noDesigns: readonly DesignSummary[] = []

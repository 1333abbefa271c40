/*
 * Shows the user's folders as a grid of cards and lets the user create, rename and delete them.
 * The folders come from the designFolders store and the designs from the caller; listFolders joins
 * the two and applies the search and the stitch filter. Opening a card only reports its id to the
 * caller. Changes go through a dialog first and then to the store, which makes the grid render
 * again.
 */
import CreateNewFolder from '@mui/icons-material/CreateNewFolderOutlined'
import Folder from '@mui/icons-material/Folder'
import Inbox from '@mui/icons-material/InboxOutlined'
import MoreVert from '@mui/icons-material/MoreVert'
import { Box, ButtonBase, IconButton, type SxProps, type Theme, Tooltip, Typography } from '@mui/material'
import type { ReactNode } from 'react'
import type { StitchStyle } from '../../stitch/stitch-style'
import { tileGridColumns } from '../../ui/controls/tile-columns'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showErrorMessage } from '../../ui/messages/messages'
import { bidirectionalText } from '../../ui/theme'
import { twoLines } from '../../ui/two-lines'
import { useStore } from '../../ui/use-store'
import { deleteFolderWithDesigns } from './delete-folder'
import type { DesignFolder } from './design-folders'
import {
  askFolderDeletion,
  showFolderMenu,
  showNewFolderDialog,
  showRenameFolderDialog,
} from './folder-dialogs'
import { type FiledDesign, listFolders, unfiled } from './folder-listing'
import { createFolder, designFolders, renameFolder } from './folder-store'

interface FolderGridProps {
  /** All designs of the user, regardless of the search. */
  readonly designs: readonly FiledDesign[]
  readonly searchText: string
  /**
   * Null shows folders whatever their stitches are.
   */
  readonly stitchFilter: StitchStyle | null
  /** Whether folders can be created, renamed and deleted. */
  readonly editable: boolean
  /** Receives the folder's id, or `unfiled`. */
  readonly onOpenFolder: (id: string) => void
}

/** The user's folders as cards with their number of designs. */
export function FolderGrid({ designs, searchText, stitchFilter, editable, onOpenFolder }: FolderGridProps) {
  // Subscribes to the store, so that a folder made or deleted anywhere appears or goes without new
  // props.
  const state = useStore(designFolders)
  // Needed twice: as the title of the card for designs without a folder, and by listFolders, which
  // matches the search against it.
  const unfiledName = translateKey('design_folders.unfiled')
  const listed = listFolders(state, designs, { searchText, stitchFilter, unfiledName })

  async function addFolder() {
    const name = await showNewFolderDialog()
    // Compares with undefined because a blank name is an answer too, and it is passed on to
    // createFolder. Only cancelling stops here.
    if (name !== undefined) await createFolder(name)
  }

  // contents holds all designs of the folder, even when a stitch filter is set: the filter picks
  // folders, not designs within them. The count in the question and the designs deleted are
  // therefore the whole folder.
  async function manage(folder: DesignFolder, contents: readonly FiledDesign[]) {
    // Undefined when the menu was closed without a choice; then neither branch below runs.
    const action = await showFolderMenu(folder.name)
    if (action === 'rename') {
      const name = await showRenameFolderDialog(folder.name)
      // A cancelled dialog ends quietly. The message appears only when renameFolder refuses the
      // name, for example one of blanks alone.
      if (name !== undefined && !(await renameFolder(folder.id, name)))
        showErrorMessage(translateKey('design_folders.invalid_name'))
    }
    if (action === 'delete') {
      const choice = await askFolderDeletion(folder, contents.length)
      if (choice) await deleteFolderWithDesigns(folder.id, contents, choice)
    }
  }

  // The card for unfiled designs has no folder: it uses unfiled as its key and id, and gets no
  // menu even when the grid is editable. The tile for a new folder is not part of listed, so the
  // text for an empty result can appear below it.
  return (
    <Box sx={{ containerType: 'inline-size' }}>
      <Box
        component="ul"
        sx={{
          display: 'grid',
          gap: '12px',
          margin: 0,
          padding: '12px',
          listStyle: 'none',
          ...tileGridColumns(24, 160, 2, 6),
        }}
      >
        {editable && <NewFolderTile onClick={addFolder} />}
        {listed.map(({ folder, designs }) => (
          <FolderCard
            key={folder?.id ?? unfiled}
            icon={folder ? <Folder /> : <Inbox />}
            name={folder?.name ?? unfiledName}
            designCount={designs.length}
            onOpen={() => onOpenFolder(folder?.id ?? unfiled)}
            onManage={folder && editable ? () => manage(folder, designs) : undefined}
          />
        ))}
      </Box>
      {listed.length === 0 && (
        <Typography color="textSecondary" sx={{ padding: 3, textAlign: 'center' }}>
          {translateKey('design_picker.empty_folders_filtered')}
        </Typography>
      )}
    </Box>
  )
}

interface FolderCardProps {
  readonly icon: ReactNode
  readonly name: string
  readonly designCount: number
  readonly onOpen: () => void
  /** Opens the folder's menu. Undefined when the card has none. */
  readonly onManage?: () => void
}

/**
 * The menu button lies over the corner of the card as a sibling of the large button, not inside
 * it. HTML allows no button within a button, and this way a click on the menu does not open the
 * folder as well.
 */
function FolderCard({ icon, name, designCount, onOpen, onManage }: FolderCardProps) {
  // The tooltip shows this label alone. For screen readers the folder's name is added, since
  // otherwise all menu buttons would sound the same.
  const manageLabel = translateKey('design_folders.manage')
  return (
    <Box component="li" sx={{ position: 'relative', aspectRatio: '1' }}>
      <ButtonBase onClick={onOpen} sx={cardStyle}>
        <Box component="span" sx={{ display: 'flex', color: 'primary.main', '& > svg': { fontSize: 48 } }}>
          {icon}
        </Box>
        <Box component="span" sx={{ ...twoLines, ...bidirectionalText, fontWeight: 600, lineHeight: 1.25 }}>
          {name}
        </Box>
        <Box component="span" sx={{ color: 'text.secondary', fontSize: 13 }}>
          {fillPlaceholders(translateKey('design_folders.design_count'), { count: designCount })}
        </Box>
      </ButtonBase>
      {onManage && (
        <Tooltip title={manageLabel}>
          <IconButton
            aria-label={`${manageLabel}: ${name}`}
            onClick={onManage}
            sx={{ position: 'absolute', top: 2, right: 2 }}
          >
            <MoreVert />
          </IconButton>
        </Tooltip>
      )}
    </Box>
  )
}

/**
 * Has the shape and style of a folder card, so that it fits into the same grid as its first item.
 */
function NewFolderTile({ onClick }: { onClick: () => void }) {
  return (
    <Box component="li" sx={{ aspectRatio: '1' }}>
      <ButtonBase onClick={onClick} sx={cardStyle}>
        <Box
          component="span"
          sx={{
            display: 'grid',
            placeItems: 'center',
            width: 52,
            height: 52,
            borderRadius: '50%',
            background: (theme) => theme.palette.scheme.primaryContainer,
            color: (theme) => theme.palette.scheme.onPrimaryContainer,
          }}
        >
          <CreateNewFolder />
        </Box>
        <Box component="span" sx={{ fontWeight: 600 }}>
          {translateKey('design_folders.new_folder')}
        </Box>
      </ButtonBase>
    </Box>
  )
}

/**
 * Shared by the folder cards and the tile for a new one. The outline marks the card reached by
 * keyboard; ButtonBase removes the browser's own, so without this rule the focus would be hard to
 * see.
 */
const cardStyle: SxProps<Theme> = (theme) => ({
  flexDirection: 'column',
  gap: '6px',
  width: '100%',
  height: '100%',
  padding: '12px',
  borderRadius: 2,
  background: theme.palette.scheme.surfaceContainer,
  fontSize: 15,
  textAlign: 'center',
  '&:hover': { background: theme.palette.scheme.surfaceContainerHigh },
  '&.Mui-focusVisible': { outline: `2px solid ${theme.palette.primary.main}`, outlineOffset: 2 },
})

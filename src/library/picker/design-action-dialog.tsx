/*
 * Offers the possible actions for one design as rows in a dialog and hands the chosen one back to
 * the caller. The table `actions` drives it all: its keys make up the type `DesignAction` and are
 * the values that the dialog closes with, while its entries become the props of the rows. Nothing
 * is carried out here, so the caller has to act on the key that it receives.
 */
import CardGiftcard from '@mui/icons-material/CardGiftcard'
import ChevronRight from '@mui/icons-material/ChevronRight'
import Close from '@mui/icons-material/Close'
import ContentCopy from '@mui/icons-material/ContentCopyOutlined'
import Edit from '@mui/icons-material/EditOutlined'
import FolderOpen from '@mui/icons-material/FolderOpenOutlined'
import PlayCircle from '@mui/icons-material/PlayCircleOutlined'
import { Box, ButtonBase, IconButton, Typography } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { translateKey } from '../../ui/language/language'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import { type Swatch, swatches } from '../../ui/swatches'
import { twoLines } from '../../ui/two-lines'
import type { DesignSummary } from '../design-repository'

/** The actions for a design, in the order of the dialog. */
const actions = {
  edit: {
    icon: Edit,
    accent: swatches.blue,
    title: 'design_picker.action_edit',
    text: 'design_picker.action_edit_desc',
  },
  weave: {
    icon: PlayCircle,
    accent: swatches.green,
    title: 'design_picker.action_weave',
    text: 'design_picker.action_weave_desc',
  },
  copy: {
    icon: ContentCopy,
    accent: swatches.orange,
    title: 'design_picker.action_copy',
    text: 'design_picker.action_copy_desc',
  },
  share: {
    icon: CardGiftcard,
    accent: swatches.purple,
    title: 'design_picker.action_share',
    text: 'design_picker.action_share_desc',
  },
  move: {
    icon: FolderOpen,
    accent: swatches.teal,
    title: 'design_folders.move_to_folder',
    text: 'design_folders.move_to_folder_desc',
  },
} as const

/**
 * Derived from the table, so a new entry there is offered at once wherever `hidden` does not list
 * it, and the callers have to handle its key. `Object.entries` types the keys as plain strings,
 * hence the casts to this type in the dialog.
 */
export type DesignAction = keyof typeof actions

/** Asks what to do with a design. Undefined when the user cancelled. `hidden` actions are not offered. */
export const openDesignActions = (design: DesignSummary, hidden: readonly DesignAction[]) =>
  openDialog<DesignAction>((close) => (
    <Dialog
      onClose={() => close()}
      aria-labelledby="design-actions"
      slotProps={{
        paper: { sx: { width: '100%', maxWidth: 380, margin: '24px 32px', padding: '12px 20px 24px' } },
      }}
    >
      <IconButton
        aria-label={translateKey('app.close')}
        onClick={() => close()}
        sx={{ alignSelf: 'flex-end', marginRight: '-8px' }}
      >
        <Close />
      </IconButton>
      <Typography
        id="design-actions"
        component="h2"
        dir="auto"
        sx={{ ...twoLines, flexShrink: 0, fontSize: 20, fontWeight: 700, textAlign: 'center' }}
      >
        {design.name}
      </Typography>
      <Typography dir="ltr" color="textSecondary" sx={{ marginBottom: '20px', textAlign: 'center' }}>
        {design.rows}×{design.columns} • {design.stitchStyle}
      </Typography>
      <Box sx={{ display: 'grid', gap: '10px' }}>
        {Object.entries(actions)
          .filter(([action]) => !hidden.includes(action as DesignAction))
          .map(([action, row]) => (
            <DesignActionRow key={action} {...row} onTap={() => close(action as DesignAction)} />
          ))}
      </Box>
    </Dialog>
  ))

/**
 * An entry of `actions` is spread into these props, so the names here and the fields there have to
 * match.
 */
interface DesignActionRowProps {
  /**
   * The Material icons share one component type, for which `Edit` serves as the sample.
   */
  readonly icon: typeof Edit
  /**
   * Two of its shades are used: 500, made almost transparent, behind the icon and 700 for the icon
   * itself.
   */
  readonly accent: Swatch
  /**
   * A key for `translateKey`, not the displayed text. The row translates it while rendering, so it
   * appears in the language of that moment.
   */
  readonly title: string
  /**
   * Also a key, for the smaller line below the title.
   */
  readonly text: string
  /**
   * Closes the dialog with the action of this row.
   */
  readonly onTap: () => void
}

/**
 * `icon` is renamed because JSX takes a lower-case tag for an HTML element. The row is a single
 * button, and HTML allows no blocks such as `div` or `p` in a button, so the boxes and texts are
 * rendered as spans. The arrow at the end is scaled by `--reading-direction`: 1, which is also the
 * fallback, leaves it as it is, and -1 mirrors it.
 */
function DesignActionRow({ icon: Icon, accent, title, text, onTap }: DesignActionRowProps) {
  return (
    <ButtonBase
      onClick={onTap}
      sx={{
        justifyContent: 'flex-start',
        gap: '14px',
        padding: '10px',
        borderRadius: '14px',
        // A function, so that the colour comes from the theme in which the dialog is rendered.
        background: (theme) => theme.palette.scheme.surfaceContainer,
        textAlign: 'start',
      }}
    >
      <Box
        component="span"
        sx={{
          flexShrink: 0,
          display: 'grid',
          placeItems: 'center',
          width: 44,
          height: 44,
          borderRadius: '12px',
          background: alpha(accent[500], 0.16),
          color: accent[700],
        }}
      >
        <Icon />
      </Box>
      <Box component="span" sx={{ flex: 1 }}>
        <Typography component="span" sx={{ display: 'block', fontSize: 15, fontWeight: 600 }}>
          {translateKey(title)}
        </Typography>
        <Typography component="span" color="textSecondary" sx={{ display: 'block', fontSize: 13 }}>
          {translateKey(text)}
        </Typography>
      </Box>
      <ChevronRight sx={{ color: 'text.secondary', scale: 'var(--reading-direction, 1) 1' }} />
    </ButtonBase>
  )
}

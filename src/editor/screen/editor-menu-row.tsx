/*
 * Draws a short row of icon buttons that save the design, open the design picker or open the
 * settings. Saving imports its dialog on the first tap, while the other two only change the route.
 */
import FolderSpecial from '@mui/icons-material/FolderSpecialOutlined'
import SaveAlt from '@mui/icons-material/SaveAlt'
import Settings from '@mui/icons-material/SettingsOutlined'
import { Box, IconButton, Tooltip } from '@mui/material'
import type { ReactNode } from 'react'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { pushNamedRoute } from '../../ui/navigation'

/** Where the design can be taken to. On very narrow screens everything moves closer together. */
export function EditorMenuRow() {
  // Below 360px the gap halves to 4px and the buttons shrink to 36px without padding, so that the
  // row still fits. The rules reach the buttons through nested selectors, so MenuAction needs to
  // know nothing about the width.
  return (
    <Box
      sx={{
        display: 'flex',
        gap: '8px',
        '@media (max-width: 359.95px)': {
          gap: '4px',
          '& button': { minWidth: 36, minHeight: 36, padding: 0 },
          '& svg': { fontSize: 20 },
        },
      }}
    >
      <MenuAction icon={<SaveAlt />} label={translateKey('drawer.save_design')} onTap={saveDesign} />
      <MenuAction
        icon={<FolderSpecial />}
        label={translateKey('drawer.load_design')}
        onTap={() => pushNamedRoute('designPicker', { query: { origin: 'home' } })}
      />
      <MenuAction
        icon={<Settings />}
        label={translateKey('toolbar.settings')}
        onTap={() => pushNamedRoute('settings')}
      />
    </Box>
  )
}

/**
 * Waits for the dialog itself and not just for its import, so oneDialogAtATime holds for as long
 * as the dialog runs.
 */
const saveDesign = oneDialogAtATime(async () => {
  const { openSaveDesignDialog } = await import('../../library/saving/save-design-dialog')
  await openSaveDesignDialog()
})

interface MenuActionProps {
  readonly icon: ReactNode
  readonly label: string
  readonly onTap: () => void
}

/**
 * The button shows no text, so the label serves twice: as the tooltip and as the name that
 * assistive technology reads. The icon takes its colour from the surroundings.
 */
function MenuAction({ icon, label, onTap }: MenuActionProps) {
  return (
    <Tooltip title={label}>
      <IconButton color="inherit" aria-label={label} onClick={onTap}>
        {icon}
      </IconButton>
    </Tooltip>
  )
}

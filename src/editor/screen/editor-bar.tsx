import HelpOutline from '@mui/icons-material/HelpOutlineOutlined'
import Menu from '@mui/icons-material/Menu'
import { Box, IconButton, Tooltip, Typography } from '@mui/material'
import { assetAddress } from '../../platform/assets'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { EditorMenuRow } from './editor-menu-row'

/** What concerns the design as a whole. */
export function EditorBar() {
  const menu = translateKey('drawer.menu')
  return (
    <Box
      component="header"
      sx={{ display: 'flex', alignItems: 'center', height: 48, paddingInline: '8px', gap: '4px' }}
    >
      <Tooltip title={menu}>
        <IconButton color="inherit" aria-label={menu} aria-haspopup="dialog" onClick={openDrawer}>
          <Menu />
        </IconButton>
      </Tooltip>
      <Tooltip title="Help">
        <IconButton color="inherit" aria-label="Help" aria-haspopup="dialog" onClick={showHints}>
          <HelpOutline />
        </IconButton>
      </Tooltip>
      <Wordmark />
      <EditorMenuRow />
    </Box>
  )
}

const openDrawer = oneDialogAtATime(async () => {
  const { openAppDrawer } = await import('../../app/app-drawer')
  await openAppDrawer()
})

const showHints = oneDialogAtATime(async () => {
  const { showMainScreenHints } = await import('../../onboarding/hints/main-screen-hints')
  await showMainScreenHints()
})

function Wordmark() {
  return (
    <Box dir="ltr" sx={{ flex: 1, display: 'flex', alignItems: 'center', gap: '8px', pointerEvents: 'none' }}>
      <img src={assetAddress('assets/vector_logo_needle.png')} alt="" height={24} />
      <Typography component="span" sx={{ fontSize: 20, fontWeight: 700 }}>
        Orvane®
      </Typography>
    </Box>
  )
}

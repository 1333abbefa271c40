import Settings from '@mui/icons-material/SettingsOutlined'
import { Box, IconButton, Tooltip } from '@mui/material'
import { translateKey } from '../../ui/language/language'
import { pushNamedRoute } from '../../ui/navigation'

/** Where the design can be taken to. On very narrow screens everything moves closer together. */
export function EditorMenuRow() {
  const settings = translateKey('toolbar.settings')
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
      <Tooltip title={settings}>
        <IconButton color="inherit" aria-label={settings} onClick={() => pushNamedRoute('settings')}>
          <Settings />
        </IconButton>
      </Tooltip>
    </Box>
  )
}

import ArrowForward from '@mui/icons-material/ArrowForward'
import Settings from '@mui/icons-material/Settings'
import { Box, Button } from '@mui/material'
import { useStore } from 'zustand'
import { toneColours } from '../theme'
import { hideMessage, shownMessage } from './messages'

export function MessageBanner() {
  const message = useStore(shownMessage)
  if (!message) return null
  const { action } = message
  return (
    <Box
      key={message.id}
      role="status"
      sx={{
        position: 'fixed',
        insetInline: 0,
        top: 'calc(80px + env(safe-area-inset-top))',
        zIndex: 'tooltip',
        borderRadius: 2,
        paddingInline: 2,
        paddingBlock: 1,
        background: toneColours[message.tone],
        color: 'common.white',
        fontWeight: 700,
        boxShadow: '0 2px 4px rgb(0 0 0 / 0.26)',
        overflowWrap: 'anywhere',
        whiteSpace: 'pre-line',
      }}
    >
      {message.text}
      {action && (
        <Button
          startIcon={<Settings sx={{ fontSize: 18 }} />}
          endIcon={<ArrowForward sx={{ fontSize: 16, transform: 'scaleX(var(--reading-direction))' }} />}
          onClick={() => {
            hideMessage()
            action.run()
          }}
          sx={{
            display: 'flex',
            marginTop: 1,
            color: 'common.white',
            background: 'rgb(255 255 255 / 0.3)',
            borderRadius: 1,
            fontWeight: 700,
            fontSize: 15,
          }}
        >
          {action.label}
        </Button>
      )}
    </Box>
  )
}

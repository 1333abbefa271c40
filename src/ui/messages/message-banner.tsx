import ArrowForward from '@mui/icons-material/ArrowForward'
import Settings from '@mui/icons-material/Settings'
import { Box, Button } from '@mui/material'
import { bidirectionalText, toneColours } from '../theme'
import { useStore } from '../use-store'
import { hideMessage, type Message, shownMessage } from './messages'
import { SuccessToast } from './success-toast'

/** Shows the newest short message, and reads it out. */
export function MessageBanner() {
  const message = useStore(shownMessage)
  return (
    <div role="status">
      {message?.look === 'banner' && <Banner key={message.id} message={message} />}
      {message?.look === 'toast' && <SuccessToast key={message.id} message={message} />}
    </div>
  )
}

function Banner({ message: { text, tone, action } }: { message: Message }) {
  return (
    <Box
      sx={{
        position: 'fixed',
        insetInline: 0,
        top: 'calc(80px + env(safe-area-inset-top))',
        zIndex: 'tooltip',
        borderRadius: '8px',
        padding: '8px 16px',
        background: toneColours[tone],
        color: 'common.white',
        fontWeight: 700,
        // Keeps white letters clear on the light tones too.
        textShadow: '0 1px 2px rgb(0 0 0 / 0.4)',
        boxShadow: '0 2px 4px rgb(0 0 0 / 0.26)',
        overflowWrap: 'anywhere',
        whiteSpace: 'pre-line',
        // Taps beside the button reach what lies below.
        pointerEvents: 'none',
      }}
    >
      <div style={bidirectionalText}>{text}</div>
      {action && (
        <Button
          startIcon={<Settings sx={{ fontSize: 18 }} />}
          endIcon={<ArrowForward sx={{ fontSize: 16, scale: 'var(--reading-direction, 1) 1' }} />}
          onClick={() => {
            hideMessage()
            action.run()
          }}
          sx={{
            display: 'flex',
            marginTop: 1,
            borderRadius: '4px',
            background: 'rgb(255 255 255 / 0.3)',
            color: 'inherit',
            fontSize: 15,
            fontWeight: 700,
            pointerEvents: 'auto',
          }}
        >
          {action.label}
        </Button>
      )}
    </Box>
  )
}

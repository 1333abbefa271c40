/*
 * Draws a message as a rounded pill in the colour of its tone, with a check mark before the text.
 * It keeps no state and no timer: the message comes in as a prop, and the toast stays for as long
 * as the parent renders it.
 */
import CheckCircleOutline from '@mui/icons-material/CheckCircleOutlined'
import { Box } from '@mui/material'
import { bidirectionalText, toneColours } from '../theme'
import type { Message } from './messages'

/** A small confirmation that slides in from the top. The screen below stays in use. */
export function SuccessToast({ message }: { message: Message }) {
  // The toast takes no pointer events, so a message's `action` is not offered here. The keyframes
  // name only the start, and the browser animates from there to the normal position and opacity.
  return (
    <Box
      sx={{
        position: 'fixed',
        insetInline: 8,
        top: 'calc(60px + env(safe-area-inset-top))',
        zIndex: 'tooltip',
        width: 'fit-content',
        marginInline: 'auto',
        display: 'flex',
        alignItems: 'center',
        gap: 1,
        padding: '10px 16px',
        borderRadius: '20px',
        background: toneColours[message.tone],
        color: 'common.white',
        fontSize: 13,
        fontWeight: 500,
        boxShadow: '0 3px 8px rgb(0 0 0 / 0.16)',
        pointerEvents: 'none',
        animation: 'slide-in 250ms ease-out',
        '@keyframes slide-in': { from: { translate: '0 -30%', opacity: 0 } },
      }}
    >
      <CheckCircleOutline sx={{ fontSize: 16 }} />
      <div style={bidirectionalText}>{message.text}</div>
    </Box>
  )
}

/*
 * Provides two full-page notices, one for a page that does not exist yet and one for an unknown
 * address. Both use the same plain layout and differ in their text and in where the button leads.
 */
import { Button, Stack, Typography } from '@mui/material'
import { translateKey } from '../ui/language/language'
import { closePage, goToLocation, routePaths } from '../ui/navigation'

/**
 * The button closes this page and so returns to the one before it.
 */
export const NotThereYetPage = () => (
  <PlainPage
    text={translateKey('app.not_there_yet')}
    action={translateKey('app.back')}
    onAction={closePage}
  />
)

/**
 * Goes to a fixed location and not back, so the button does not depend on a previous page.
 */
export const UnknownAddressPage = () => (
  <PlainPage
    text={translateKey('app.unknown_address')}
    action={translateKey('app.to_start')}
    onAction={() => goToLocation(routePaths['/designers'])}
  />
)

interface PlainPageProps {
  readonly text: string
  readonly action: string
  readonly onAction: () => void
}

/** Says what is not here, and leads on. */
function PlainPage({ text, action, onAction }: PlainPageProps) {
  return (
    <Stack
      component="main"
      spacing={3}
      sx={{ minHeight: '100dvh', alignItems: 'center', justifyContent: 'center', padding: 4 }}
    >
      <Typography variant="h6" component="h1" sx={{ textAlign: 'center' }}>
        {text}
      </Typography>
      <Button variant="contained" onClick={onAction}>
        {action}
      </Button>
    </Stack>
  )
}

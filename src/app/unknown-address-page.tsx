import { Button, Stack, Typography } from '@mui/material'
import { translateKey } from '../ui/language/language'
import { goToLocation, routePaths } from '../ui/navigation'

/** Says that nothing is here, and leads on. */
export function UnknownAddressPage() {
  return (
    <Stack
      component="main"
      spacing={3}
      sx={{ minHeight: '100dvh', alignItems: 'center', justifyContent: 'center', padding: 4 }}
    >
      <Typography variant="h6" component="h1" sx={{ textAlign: 'center' }}>
        {translateKey('app.unknown_address')}
      </Typography>
      <Button variant="contained" onClick={() => goToLocation(routePaths['/designers'])}>
        {translateKey('app.to_start')}
      </Button>
    </Stack>
  )
}

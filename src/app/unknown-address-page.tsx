/*
 * Shows a centred page with a translated title and one button, whose click passes the `/designers`
 * route to `goToLocation`.
 */
import { Button } from '@mui/material'
import { CenteredPage } from '../ui/controls/centered-page'
import { translateKey } from '../ui/language/language'
import { goToLocation, routePaths } from '../ui/navigation'

export function UnknownAddressPage() {
  return (
    <CenteredPage title={translateKey('app.unknown_address')}>
      <Button variant="contained" onClick={() => goToLocation(routePaths['/designers'])}>
        {translateKey('app.to_start')}
      </Button>
    </CenteredPage>
  )
}

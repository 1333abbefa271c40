import { Button, Stack, Typography } from '@mui/material'
import { translateKey } from '../ui/language/language'
import { closePage } from '../ui/navigation'

export function NotThereYetPage() {
  return (
    <Stack
      component="main"
      spacing={3}
      sx={{ minHeight: '100dvh', alignItems: 'center', justifyContent: 'center', padding: 4 }}
    >
      <Typography variant="h6" component="h1" sx={{ textAlign: 'center' }}>
        {translateKey('app.not_there_yet')}
      </Typography>
      <Button variant="contained" onClick={closePage}>
        {translateKey('app.back')}
      </Button>
    </Stack>
  )
}

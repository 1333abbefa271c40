/*
 * Shows a full page that asks the user to update either the app or the launcher, as chosen by the
 * `type` query parameter. The button starts a new version that is already waiting, and otherwise
 * opens the address where the update can be found.
 */
import { Button, Stack, Typography } from '@mui/material'
import { useQuery } from '@tanstack/react-query'
import { assetAddress } from '../platform/assets'
import { openExternalLink } from '../platform/device/open-link'
import { waitingVersion } from '../platform/device/service-worker'
import { defaultUpdateUrl, resolveUpdateUrl, type UpdateKind } from '../services/version-check'
import { translateKey } from '../ui/language/language'
import { routeQueryParameters } from '../ui/navigation'
import { useStore } from '../ui/use-store'

const texts = {
  app: { title: 'update_app.title', message: 'update_app.message', button: 'update_app.button' },
  launcher: {
    title: 'update_launcher.title',
    message: 'update_launcher.message',
    button: 'update_launcher.button',
  },
} as const

/** Shown to users whose version is too old. */
export function UpdateAppPage() {
  // Any other value, or none at all, means the app.
  const kind: UpdateKind = routeQueryParameters().get('type') === 'launcher' ? 'launcher' : 'app'
  const { title, message, button } = texts[kind]
  // Fetched in advance: a browser opens a new page only right after a tap.
  const { data: address = defaultUpdateUrl(kind) } = useQuery({
    queryKey: ['update address', kind],
    // Until this has an answer, or if it fails, `address` is the default for this kind, so the
    // button has a target from the start.
    queryFn: () => resolveUpdateUrl(kind),
  })
  // Holds a function while a new version waits, and the button then calls it instead of opening
  // the address. This applies to both kinds.
  const takeNewVersion = useStore(waitingVersion)
  return (
    <Stack
      component="main"
      sx={{
        minHeight: '100dvh',
        padding: 4,
        alignItems: 'center',
        justifyContent: 'center',
        textAlign: 'center',
      }}
    >
      <img src={assetAddress('assets/vector_logo_needle.png')} alt="" width={180} height={180} />
      <Typography variant="h5" component="h1" sx={{ marginTop: 5, marginBottom: 2, fontWeight: 700 }}>
        {translateKey(title)}
      </Typography>
      <Typography sx={{ marginBottom: 6, lineHeight: 1.5 }}>{translateKey(message)}</Typography>
      <Button
        variant="contained"
        fullWidth
        onClick={takeNewVersion ?? (() => openExternalLink(address))}
        sx={{
          maxWidth: 480,
          borderRadius: '16px',
          paddingBlock: 2,
          fontSize: 18,
          fontWeight: 700,
          boxShadow: 2,
        }}
      >
        {translateKey(button)}
      </Button>
    </Stack>
  )
}

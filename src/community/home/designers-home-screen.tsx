import ArrowForward from '@mui/icons-material/ArrowForward'
import Settings from '@mui/icons-material/SettingsOutlined'
import { Box, Button, Card, IconButton, Typography } from '@mui/material'
import { useEffect } from 'react'
import { userProfileStream } from '../../account/profile/profile-stream'
import { assetAddress } from '../../platform/assets'
import { useFlowHost } from '../../ui/flow-host'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { pushNamedRoute } from '../../ui/navigation'
import { useStore } from '../../ui/use-store'
import { FeatureTiles } from './feature-tiles'

export function DesignersHomeScreen() {
  const { host } = useFlowHost()
  useEffect(() => void bringDesignsUpToDate(host.isShown), [host])
  return (
    <Box sx={{ minHeight: '100dvh', display: 'flex', flexDirection: 'column' }}>
      <TopBar />
      <Box
        component="main"
        sx={{
          flex: 1,
          width: '100%',
          maxWidth: 800,
          marginInline: 'auto',
          paddingBottom: 'calc(16px + env(safe-area-inset-bottom))',
        }}
      >
        <Workshop />
        <FeatureTiles />
      </Box>
    </Box>
  )
}

async function bringDesignsUpToDate(isShown: () => boolean) {
  const { runDesignMigrations } = await import('../../library/migration-dialog')
  await runDesignMigrations(isShown)
}

function TopBar() {
  return (
    <Box
      component="header"
      sx={{
        position: 'sticky',
        top: 0,
        zIndex: 'appBar',
        display: 'flex',
        alignItems: 'center',
        justifyContent: 'space-between',
        paddingInline: 2,
        paddingTop: 'env(safe-area-inset-top)',
        background: (theme) => theme.palette.background.default,
      }}
    >
      <Typography component="span" dir="ltr" sx={{ fontSize: 18, fontWeight: 700 }}>
        Orvane®
      </Typography>
      <IconButton aria-label={translateKey('settings.title')} onClick={() => pushNamedRoute('settings')}>
        <Settings />
      </IconButton>
    </Box>
  )
}

async function openPatterns() {
  const { whereMyPatternsAre } = await import('../../library/where-my-patterns-are')
  pushNamedRoute(whereMyPatternsAre())
}

/** The user's own place. The whole card is its button. */
function Workshop() {
  const { profile } = useStore(userProfileStream)
  return (
    <Card
      elevation={2}
      sx={{
        position: 'relative',
        display: 'flex',
        flexDirection: { xs: 'column', sm: 'row' },
        alignItems: 'center',
        margin: 2,
        marginTop: 1.5,
        borderRadius: '16px',
      }}
    >
      <Box
        component="img"
        src={assetAddress('assets/images/personal_workspace.png')}
        alt=""
        sx={{
          width: { xs: '100%', sm: 320 },
          height: { xs: 'clamp(220px, 42vh, 420px)', sm: 320 },
          objectFit: 'cover',
        }}
      />
      <Box sx={{ width: '100%', padding: 2.5 }}>
        <Typography
          component="h1"
          sx={{ minHeight: '1.3em', fontSize: 24, fontWeight: 700, lineHeight: 1.3 }}
        >
          {profile && fillPlaceholders(translateKey('designers.greeting'), { name: profile.displayName })}
        </Typography>
        <Typography color="textSecondary" sx={{ marginTop: 0.5 }}>
          {translateKey('designers.workshop')}
        </Typography>
        <Button
          variant="contained"
          endIcon={<ArrowForward sx={{ transform: 'scaleX(var(--reading-direction))' }} />}
          onClick={openPatterns}
          sx={{
            position: 'static',
            marginTop: 2,
            '&::after': { content: '""', position: 'absolute', inset: 0 },
          }}
        >
          {translateKey('designers.open_workshop')}
        </Button>
      </Box>
    </Card>
  )
}

/*
 * Builds the home page from the workspace card, the featured designers, the feature tiles, the
 * carousel and the community links. On mounting it starts a public sync for signed-in users and
 * the design migrations, and waits for neither. The page draws what the device already holds and
 * follows the stores of designers, updates and sync status, so cards appear and change as the sync
 * writes. Dialogs and migrations are imported when they are needed.
 */
import CardGiftcard from '@mui/icons-material/CardGiftcard'
import ChatBubbleOutline from '@mui/icons-material/ChatBubbleOutlineOutlined'
import Settings from '@mui/icons-material/SettingsOutlined'
import { useEffect, useState } from 'react'
import { notificationsBlocked } from '../../account/notification-opt-in'
import { hasSyncedPublicData, syncPublicData } from '../../account/sync/public-sync'
import { publicSyncStatus } from '../../account/sync/sync-state'
import { isSignedIn } from '../../platform/cloud/session'
import { deployment } from '../../platform/deployment'
import { canReceiveDesigns, tutorialPlaylistId } from '../../services/feature-switches'
import { IconPress } from '../../ui/controls/icon-press'
import { useFlowHost } from '../../ui/flow-host'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { pushNamedRoute } from '../../ui/navigation'
import { LoadingAnimation } from '../../ui/pictures/loading-animation'
import { useStore } from '../../ui/use-store'
import cards from '../cards/cards.module.css'
import { DesignerCard, WorkspaceCard } from '../designers/designer-card'
import { allDesigners } from '../designers/designer-queries'
import { designerUpdatesProvider } from '../designers/designer-updates'
import designerStyles from '../designers/designers.module.css'
import { PlaylistButton } from '../showcase/playlist-button'
import { CommunityLinks } from './community-links'
import styles from './designers-home.module.css'
import { FeatureCarousel } from './feature-carousel'
import { FeatureTiles } from './feature-tiles'

/** The home page: the user's own designs, designers, and the other features. */
export function DesignersHomeScreen() {
  const { host } = useFlowHost()
  // The migrations get `host.isShown` as a function, so they can ask at any later moment whether
  // this page is still shown.
  useEffect(() => {
    if (isSignedIn()) void syncPublicData()
    void migrateDesigns(host.isShown)
  }, [host])

  // Indexed by designer, so that each card finds its update without searching the list. A designer
  // without one gets undefined.
  const news = new Map(useStore(designerUpdatesProvider).map((update) => [update.designerId, update]))
  // The filter keeps the order of the stored designers; the order of the ids in the deployment
  // settings has no effect. An id that is not stored yet simply yields no card.
  const featured = useStore(allDesigners).filter(({ id }) => deployment.featuredDesignerIds.includes(id))
  const status = useStore(publicSyncStatus)
  // All three conditions are needed: the large animation appears only when there is no featured
  // card to show, a sync is running and no earlier one has brought public data. Later syncs
  // therefore run without it.
  const isFirstSync = featured.length === 0 && status === 'syncing' && !hasSyncedPublicData()

  return (
    <div className={styles.page}>
      <TopBar />
      <main className={styles.main}>
        <div className={cards.container}>
          <div className={designerStyles.cards}>
            <WorkspaceCard />
            {featured.map((designer, index) => (
              <DesignerCard
                key={designer.id}
                designer={designer}
                news={news.get(designer.id)}
                index={index}
              />
            ))}
          </div>
        </div>
        <FeatureTiles />
        <FeatureCarousel />
        <CommunityLinks />
        {isFirstSync && <LoadingAnimation />}
      </main>
      <PlaylistButton playlistId={tutorialPlaylistId()} />
    </div>
  )
}

/**
 * Unlike the gift and notification dialogs, this import happens on mounting and not on a tap.
 */
async function migrateDesigns(isShown: () => boolean) {
  const { runDesignMigrations } = await import('../../library/migration-dialog')
  await runDesignMigrations(isShown)
}

/**
 * Created once at module level, so every render of the bar shares the same guard against a second
 * dialog.
 */
const openGift = oneDialogAtATime(async () => {
  const { openCodeEntry } = await import('../sharing/code-entry-dialog')
  await openCodeEntry()
})

function TopBar() {
  return (
    <header className={styles.bar}>
      <h1 className={styles.title} dir="ltr">
        Orvane®
      </h1>
      <NotificationsButton />
      {canReceiveDesigns() && (
        <IconPress
          icon={<CardGiftcard />}
          label={translateKey('redemption.dialog_title')}
          onClick={openGift}
        />
      )}
      <IconPress
        icon={<Settings />}
        label={translateKey('settings.title')}
        onClick={() => pushNamedRoute('settings')}
      />
    </header>
  )
}

/** Invites the user to allow notifications about new patterns. Hidden once they are allowed. */
function NotificationsButton() {
  // The function itself is passed, so React calls it for the first render only. After that the
  // state changes only through `optIn`.
  const [isBlocked, setBlocked] = useState(notificationsBlocked)
  if (!isBlocked) return null
  const optIn = async () => {
    const { requestNotificationOptIn } = await import('../../account/notification-dialogs')
    await requestNotificationOptIn()
    // Asks again instead of assuming consent: if the user declined, the button stays.
    setBlocked(notificationsBlocked())
  }
  return (
    <IconPress
      icon={
        <>
          <ChatBubbleOutline />
          <span className={styles.badge}>1</span>
        </>
      }
      label={`${translateKey('notifications.icon.tooltip')} (1)`}
      className={styles.notifications}
      onClick={() => void optIn()}
    />
  )
}

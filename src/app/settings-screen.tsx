/*
 * Shows the settings page as sections whose rows are built anew at each rendering, so their texts
 * follow the language. Taps open other pages, the web site or the user's own sharing card, or sign
 * the user out. The switch and the deletion banner subscribe to their stores themselves, so a
 * change there does not render the whole page.
 */
import ArrowForward from '@mui/icons-material/ArrowForward'
import ChevronRight from '@mui/icons-material/ChevronRight'
import Gavel from '@mui/icons-material/Gavel'
import HelpOutline from '@mui/icons-material/HelpOutlineOutlined'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import Language from '@mui/icons-material/Language'
import Logout from '@mui/icons-material/Logout'
import OpenInNew from '@mui/icons-material/OpenInNew'
import PaletteOutlined from '@mui/icons-material/PaletteOutlined'
import PersonOutlined from '@mui/icons-material/PersonOutlined'
import WarningAmber from '@mui/icons-material/WarningAmber'
import { userProfileStream } from '../account/profile/profile-stream'
import { realisticBeadStyleProvider, toggleRealisticBeads } from '../editor/state/display-switches'
import { cloud } from '../platform/cloud/current-cloud'
import { signedInUser } from '../platform/cloud/session'
import { appVersion, deployment } from '../platform/deployment'
import { buildId } from '../platform/device/build-id'
import { openExternalLink } from '../platform/device/open-link'
import { isCurrentUserAdmin } from '../services/administrators'
import { isDesignSharingEnabled } from '../services/feature-switches'
import { PageBar } from '../ui/controls/page-bar'
import { Press } from '../ui/controls/press'
import { useFlowHost } from '../ui/flow-host'
import { dayText } from '../ui/language/day-text'
import { fillPlaceholders, translateKey } from '../ui/language/language'
import { LanguageSelector } from '../ui/language/language-selector'
import { showErrorMessage } from '../ui/messages/messages'
import { pushNamedRoute } from '../ui/navigation'
import { useStore } from '../ui/use-store'
import { type SettingsRow, SettingsRows, SettingsSection, SettingsSwitch } from './settings-rows'
import styles from './settings-rows.module.css'

/**
 * Translations are read here without a subscription. RoutedPage listens to the language and
 * renders the page again.
 */
export function SettingsScreen() {
  const { host, busy } = useFlowHost()
  // Loads the dialog's script on demand, so the first tap may take a moment. The busy state covers
  // both the loading and the wait for openSharingIdCard, and the row shows it as a progress
  // circle.
  const showOwnId = async () => {
    // A second tap during that time would otherwise open the card twice.
    if (busy) return
    host.setBusy(true)
    try {
      const { openSharingIdCard } = await import('../community/sharing/sharing-id-card-dialog')
      await openSharingIdCard(translateKey('settings.account.orvane_id'))
    } finally {
      // Runs after a failed import too; without it the row would stay busy and refuse further
      // taps.
      host.setBusy(false)
    }
  }
  return (
    <>
      <PageBar title={translateKey('settings.title')} />
      <main className={styles.page}>
        <DeletionBanner />
        <SettingsSection icon={Language} title={translateKey('settings.language.title')}>
          <div className={styles.languages}>
            <LanguageSelector width="fit-content" />
          </div>
        </SettingsSection>
        <SettingsSection icon={PersonOutlined} title={translateKey('settings.account.title')}>
          <SettingsRows rows={accountRows({ isBusy: busy, onTap: showOwnId })} />
        </SettingsSection>
        <SettingsSection icon={PaletteOutlined} title={translateKey('settings.appearance.title')}>
          <RealisticBeadsSwitch />
        </SettingsSection>
        <SettingsSection icon={InfoOutlined} title={translateKey('settings.about.title')}>
          <SettingsRows rows={aboutRows()} />
        </SettingsSection>
        <SettingsSection icon={Gavel} title={translateKey('settings.legal.title')}>
          <SettingsRows rows={legalRows()} />
        </SettingsSection>
        <SettingsSection icon={HelpOutline} title={translateKey('settings.support.title')}>
          <SettingsRows rows={supportRows()} />
        </SettingsSection>
      </main>
    </>
  )
}

/**
 * Two rows depend on the user: the contacts need the sharing switch for this uid, and the admin
 * row needs an administrator. The conditions spread an empty array when they fail, which leaves no
 * gap in the list. The e-mail falls back to the "no email" text for null or undefined, but not for
 * an empty string. The busy state and tap handler of the ID row come from the screen, which owns
 * them.
 */
const accountRows = (ownId: Pick<SettingsRow, 'isBusy' | 'onTap'>): readonly SettingsRow[] => [
  {
    title: translateKey('settings.account.email'),
    text: signedInUser()?.email ?? translateKey('settings.account.no_email'),
  },
  {
    title: translateKey('profile.title'),
    icon: ChevronRight,
    onTap: () => pushNamedRoute('profile'),
  },
  {
    title: translateKey('settings.account.orvane_id'),
    text: translateKey('settings.account.orvane_id_desc'),
    icon: ChevronRight,
    ...ownId,
  },
  ...(isDesignSharingEnabled(signedInUser()?.uid)
    ? [
        {
          title: translateKey('settings.sharing_contacts.title'),
          text: translateKey('settings.sharing_contacts.subtitle'),
          icon: ChevronRight,
          onTap: () => pushNamedRoute('sharingContacts'),
        },
      ]
    : []),
  ...(isCurrentUserAdmin()
    ? [{ title: 'Admin Panel', icon: ChevronRight, danger: true, onTap: () => pushNamedRoute('admin') }]
    : []),
  {
    title: translateKey('designers.sign_out'),
    icon: Logout,
    // Nothing navigates here. The router listens to the session, runs its redirect again and finds
    // a visitor, whom it sends to the login page. The promise is not awaited, so the row shows no
    // progress.
    onTap: () => void cloud().accounts.signOut(),
  },
]

/**
 * This row has no onTap, so it is rendered as text and not as a button.
 */
const aboutRows = (): readonly SettingsRow[] => [
  {
    title: 'Orvane',
    text: `${translateKey('settings.about.version')}: ${appVersion} (${translateKey('settings.about.build_number')}: ${buildId()})`,
  },
]

const legalRows = (): readonly SettingsRow[] => [
  webPageRow('settings.legal.privacy_policy', '/privacy-policy'),
  webPageRow('settings.legal.terms_of_use', '/terms-of-use'),
]

/**
 * The contact row leads to the root of the web site. The deletion row does not delete anything
 * itself; it opens the same page as the banner.
 */
const supportRows = (): readonly SettingsRow[] => [
  webPageRow('settings.legal.contact_support', '/'),
  {
    title: translateKey('settings.account.delete_account'),
    danger: true,
    onTap: () => pushNamedRoute('/delete-account'),
  },
]

/**
 * Takes a translation key, not a finished text. The path is resolved when the row is tapped.
 */
const webPageRow = (key: string, path: string): SettingsRow => ({
  title: translateKey(key),
  icon: OpenInNew,
  // A path that starts with a slash replaces the whole path of webSite and keeps just its origin,
  // so a subfolder in webSite would be lost.
  onTap: () => openWebPage(new URL(path, deployment.webSite).href),
})

/**
 * openExternalLink reports by its result whether the page was opened, and a falsy result becomes a
 * message to the user.
 */
function openWebPage(address: string): void {
  if (!openExternalLink(address)) showErrorMessage('Could not launch URL')
}

function RealisticBeadsSwitch() {
  // The switch shows the store's value and not the tap, so a tap that is refused below leaves it
  // where it was.
  const isOn = useStore(realisticBeadStyleProvider)
  const change = () => {
    // Read at the time of the tap, without a subscription, because the status does not change how
    // the switch looks. While the profile is loading, a tap does nothing; after a failure it shows
    // an error; otherwise it toggles the beads.
    const { status } = userProfileStream.getState()
    if (status === 'failed') showErrorMessage(translateKey('errors.profile_load_failed'))
    else if (status !== 'loading') toggleRealisticBeads()
  }
  return (
    <SettingsSwitch
      title={translateKey('settings.appearance.realistic_beads')}
      text={translateKey('settings.appearance.realistic_beads_desc')}
      isOn={isOn}
      onChange={change}
    />
  )
}

/** Tells when an account will be deleted, and leads to the page where the user can keep it. */
function DeletionBanner() {
  const { profile } = useStore(userProfileStream)
  // Both a missing profile, as after a failed load, and a profile without a date give no banner.
  // When the date is removed from the store, the banner disappears by itself.
  const date = profile?.scheduledDeletionDate
  if (!date) return null
  return (
    <Press className={styles.banner} onClick={() => pushNamedRoute('/delete-account')}>
      <WarningAmber />
      <span className={styles.words}>
        <b>{translateKey('delete_account.banner_title')}</b>
        <span className={styles.bannerText}>
          {fillPlaceholders(translateKey('delete_account.banner_description'), { date: dayText(date) })}
        </span>
      </span>
      <ArrowForward className={styles.arrow} />
    </Press>
  )
}

/*
 * Shows the signed-in user's profile as read-only rows and turns them into a form for editing. The
 * stored profile flows in from a stream, and a draft holding only the edited fields is laid over
 * it, so changes from other devices still appear in the untouched fields. Saving compares the
 * result with the stored profile and writes just the differences. After a save or a refresh the
 * stream is started again, which brings the new values back to the page.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import Business from '@mui/icons-material/BusinessOutlined'
import Cake from '@mui/icons-material/CakeOutlined'
import Cancel from '@mui/icons-material/Cancel'
import Edit from '@mui/icons-material/Edit'
import Email from '@mui/icons-material/EmailOutlined'
import Flag from '@mui/icons-material/FlagOutlined'
import Language from '@mui/icons-material/Language'
import Link from '@mui/icons-material/Link'
import Person from '@mui/icons-material/PersonOutlined'
import Refresh from '@mui/icons-material/Refresh'
import School from '@mui/icons-material/SchoolOutlined'
import { Button, CircularProgress, InputAdornment, MenuItem, Switch, TextField } from '@mui/material'
import { type ReactNode, useId, useState } from 'react'
import { localIsoText } from '../../basics/date-time'
import { signedInUser } from '../../platform/cloud/session'
import { errorText, logError } from '../../platform/log'
import { IconPress } from '../../ui/controls/icon-press'
import { PageBar } from '../../ui/controls/page-bar'
import { classes } from '../../ui/controls/press'
import { SelectField } from '../../ui/controls/select-field'
import {
  appLocale,
  languageNativeNames,
  setAppLanguage,
  supportedLanguageCodes,
  translateKey,
} from '../../ui/language/language'
import { useLayer } from '../../ui/layers'
import { confirm } from '../../ui/messages/confirm'
import { showErrorMessage, showMessage, showSuccessMessage } from '../../ui/messages/messages'
import { closePage } from '../../ui/navigation'
import { useStore } from '../../ui/use-store'
import { CloudSyncIndicator } from '../sync/cloud-sync-indicator'
import { changesOf, entriesOf, missingEntries, type ProfileEntries } from './profile-form'
import { fetchProfile, saveProfileChanges } from './profile-repository'
import styles from './profile-screen.module.css'
import { userProfileStream, watchUserProfile } from './profile-stream'
import { type UserProfile, weavingExpertises } from './user-profile'

/** Shows the user's profile and lets them edit it. */
export function ProfileScreen() {
  const { status, profile } = useStore(userProfileStream)
  const [last, setLast] = useState(profile)
  // While the profile is loaded again, the page keeps showing the last one.
  if (profile && profile !== last) setLast(profile)
  // With no profile and a status other than "loading", the last profile is not used and the error
  // notice appears instead.
  if (profile || (last && status === 'loading')) return <ProfilePage profile={(profile ?? last)!} />
  return (
    <>
      <PageBar title={translateKey('profile.title')} />
      <main className={styles.notice}>
        {status === 'loading' ? <CircularProgress /> : translateKey('errors.profile_load_failed')}
      </main>
    </>
  )
}

/**
 * Switches between reading and editing through `draft` alone. While it is null, each field gets
 * null as its `onChange` and shows plain text. Any object, even an empty one, means editing.
 */
function ProfilePage({ profile }: { profile: UserProfile }) {
  // Fills the language field for a profile that has no stored language.
  const { code } = useStore(appLocale)
  /**
   * The fields that were changed since editing began. The others keep following the stored profile, which another
   * device may change.
   */
  const [draft, setDraft] = useState<Partial<ProfileEntries> | null>(null)
  const [isSaving, setSaving] = useState(false)
  // Becomes true with the first attempt to save, so required fields are not marked while the user
  // is still filling them in.
  const [isChecked, setChecked] = useState(false)
  const shown = entriesOf(profile, code)
  // The draft is spread last and wins. With a stored name "Ann", a stored country "Greece" and a
  // draft of only the name "Anna", the entries hold "Anna" and "Greece". If the stored country
  // becomes "Spain", the next render shows "Spain".
  const entries = { ...shown, ...draft }
  // An experience of "unknown" counts as missing. The list offers it only while it is the current
  // entry, so it cannot be chosen again after another choice.
  const missing = missingEntries(entries)
  const change = (changes: Partial<ProfileEntries>) => setDraft({ ...draft, ...changes })
  // Links the save button to the form, since the button stands in the footer outside it.
  const formId = useId()
  // Compares values and does not just look for edited fields. A name changed from "Ann" to "Anna"
  // and back to "Ann" stays in the draft but is no change, so leaving needs no question.
  const hasChanges = Object.entries(draft ?? {}).some(
    ([field, entry]) => shown[field as keyof ProfileEntries] !== entry,
  )

  async function leave() {
    // The question is asked only if something would be lost. If the user declines, the page and
    // the draft stay as they are.
    if (!hasChanges || (await confirmDiscard())) closePage()
  }
  useLayer(leave, hasChanges)

  function startEditing() {
    // Removes the marks that an earlier attempt to save may have left.
    setChecked(false)
    setDraft({})
  }

  async function save() {
    // Set before the check below, so that a save that stops there shows which fields are missing.
    setChecked(true)
    if (missing.displayName || missing.weavingExpertise) return
    setSaving(true)
    try {
      await saveProfileEdits(profile, entries)
      // Reached only after a successful save and ends the editing. After an error the draft stays,
      // so nothing has to be typed again.
      setDraft(null)
    } catch (error) {
      showErrorMessage(`Failed to update profile: ${errorText(error)}`)
    }
    setSaving(false)
  }

  return (
    <>
      <PageBar title={translateKey('profile.title')} onBack={leave}>
        {draft ? (
          <Button startIcon={<Cancel />} disabled={isSaving} onClick={() => setDraft(null)}>
            {translateKey('general.cancel')}
          </Button>
        ) : (
          <>
            <CloudSyncIndicator />
            <IconPress icon={<Refresh />} label={translateKey('general.refresh')} onClick={refreshProfile} />
            <IconPress icon={<Edit />} label={translateKey('general.edit')} onClick={startEditing} />
          </>
        )}
      </PageBar>
      <main className={styles.page}>
        <Information icon={Email} title={translateKey('settings.account.email')}>
          {signedInUser()?.email ?? translateKey('general.not_set')}
        </Information>
        <Information icon={Cake} title={translateKey('profile.joined')}>
          {localIsoText(profile.joinedAt.getTime() * 1000).slice(0, 10)}
        </Information>
        <form
          id={formId}
          noValidate
          className={styles.fields}
          onSubmit={(event) => {
            // Keeps the browser from submitting the form and reloading the page.
            event.preventDefault()
            void save()
          }}
        >
          <Field
            icon={Person}
            label={translateKey('profile.displayName')}
            autoComplete="name"
            value={entries.displayName}
            isMissing={isChecked && missing.displayName}
            onChange={draft && ((displayName) => change({ displayName }))}
          />
          <Field
            icon={Language}
            label={translateKey('settings.language.title')}
            value={entries.preferredLanguage}
            options={supportedLanguageCodes.map((language) => [
              language,
              `${languageNativeNames[language]} (${translateKey(`settings.language.${language}`)})`,
            ])}
            onChange={draft && ((preferredLanguage) => change({ preferredLanguage }))}
          />
          <Field
            icon={School}
            label={translateKey('profile.expertise')}
            value={entries.weavingExpertise}
            isMissing={isChecked && missing.weavingExpertise}
            options={weavingExpertises
              .filter((expertise) => expertise !== 'unknown' || entries.weavingExpertise === 'unknown')
              .map((expertise) => [expertise, translateKey(`expertise.${expertise}`)])}
            onChange={
              draft &&
              ((chosen) =>
                change({
                  weavingExpertise: weavingExpertises.find((known) => known === chosen) ?? 'unknown',
                }))
            }
          />
          <Field
            icon={Flag}
            label={optional('profile.country')}
            autoComplete="country-name"
            value={entries.country}
            onChange={draft && ((country) => change({ country }))}
          />
          <BusinessSwitch
            isOn={entries.isBusinessUser}
            onChange={draft && ((isBusinessUser) => change({ isBusinessUser }))}
          />
          {entries.isBusinessUser && (
            <Field
              icon={Link}
              label={optional('profile.businessUrl')}
              autoComplete="url"
              value={entries.businessUrl}
              onChange={draft && ((businessUrl) => change({ businessUrl }))}
            />
          )}
        </form>
      </main>
      {draft && (
        <footer className={styles.foot}>
          <Button type="submit" form={formId} variant="contained" fullWidth disabled={isSaving}>
            {isSaving ? (
              <CircularProgress size={20} thickness={5} color="inherit" />
            ) : (
              translateKey('general.save')
            )}
          </Button>
        </footer>
      )}
    </>
  )
}

const confirmDiscard = () =>
  confirm({
    title: translateKey('profile.leave_title'),
    text: translateKey('profile.leave_message'),
    action: translateKey('profile.leave'),
    danger: true,
  })

/**
 * Saves first and switches the language afterwards, so a failed save leaves the app's language as
 * it was. Errors go to the caller, which shows them.
 */
async function saveProfileEdits(profile: UserProfile, entries: ProfileEntries): Promise<void> {
  const changes = changesOf(profile, entries)
  // If nothing differs, no write is sent, but the success message still appears.
  if (Object.keys(changes).length > 0) {
    await saveProfileChanges(profile.id, changes)
    watchUserProfile() // offline, only the copy on this device has the change
  }
  // Set only if the language differs from the stored one. That includes a profile without a
  // language, for which the app's current language is saved.
  if (changes.preferredLanguage) await setAppLanguage(changes.preferredLanguage)
  showSuccessMessage('Profile updated successfully!')
}

async function refreshProfile(): Promise<void> {
  showMessage(translateKey('messages.refreshing_profile'))
  try {
    // `fetchProfile` logs its errors and returns null, so null is turned into an error here.
    // Otherwise a failed refresh would look like a successful one.
    if (!(await fetchProfile())) throw new Error('The server gives no profile.')
    watchUserProfile()
  } catch (error) {
    logError('Error during profile refresh: ', error)
    showErrorMessage(translateKey('errors.refresh_failed'))
  }
}

/**
 * Puts the translated word for "optional" in brackets after the label.
 */
const optional = (key: string) => `${translateKey(key)} (${translateKey('general.optional')})`

interface InformationProps {
  readonly icon: SvgIconComponent
  readonly title: string
  readonly children: ReactNode
}

/**
 * A row that is read-only in both modes. The `bdi` element isolates the value, so an address in
 * Latin letters keeps its order in a right-to-left language.
 */
const Information = ({ icon: Icon, title, children }: InformationProps) => (
  <div className={styles.information}>
    <Icon />
    <span>
      <small>{title}</small>
      <bdi>{children}</bdi>
    </span>
  </div>
)

/**
 * Serves both text fields and choices. `value` is the stored value, not the label shown for it.
 */
interface FieldProps {
  readonly icon: SvgIconComponent
  readonly label: string
  readonly value: string
  readonly autoComplete?: string
  readonly isMissing?: boolean
  /** The allowed values. Without them, any text can be entered. */
  readonly options?: readonly (readonly [value: string, label: string])[]
  /** Null while the profile is read-only. */
  readonly onChange: ((value: string) => void) | null
}

/** Keeps its place when editing starts. */
function Field({ icon: Icon, label, value, autoComplete, isMissing = false, options, onChange }: FieldProps) {
  if (!onChange) {
    // Shows the label that belongs to the value, or the value itself if no option matches or there
    // are none. An empty text is replaced by the "not set" wording below.
    const text = options?.find(([option]) => option === value)?.[1] ?? value
    return (
      <div className={classes(styles.information, styles.reading)}>
        <Icon />
        <span>
          <small>{label}</small>
          <bdi>{text || translateKey('general.not_set')}</bdi>
        </span>
      </div>
    )
  }
  // Both controls take the same props, so one element below covers both cases. The menu items
  // exist only if there are options.
  const Control = options ? SelectField : TextField
  return (
    <Control
      fullWidth
      label={label}
      value={value}
      error={isMissing}
      helperText={isMissing && translateKey('validation.required')}
      autoComplete={autoComplete}
      onChange={({ target }) => onChange(target.value)}
      slotProps={{
        inputLabel: { shrink: true },
        input: {
          startAdornment: (
            <InputAdornment position="start">
              <Icon sx={{ color: 'text.primary' }} />
            </InputAdornment>
          ),
        },
      }}
    >
      {options?.map(([option, text]) => (
        <MenuItem key={option} value={option}>
          {text}
        </MenuItem>
      ))}
    </Control>
  )
}

/**
 * Stays a switch in both modes and is merely disabled while `onChange` is null. Switching it off
 * hides the field for the business address, but its entry is kept and returns when the switch is
 * turned on again.
 */
function BusinessSwitch({ isOn, onChange }: { isOn: boolean; onChange: ((isOn: boolean) => void) | null }) {
  // Ties the label to the switch, so a tap on the text toggles it too. The generated id stays
  // unique on the page.
  const id = useId()
  return (
    <label className={styles.information} htmlFor={id}>
      <Business />
      <span>
        {translateKey('profile.isBusiness')}
        <small>{translateKey('profile.isBusinessHint')}</small>
      </span>
      <Switch id={id} checked={isOn} disabled={!onChange} onChange={(_, checked) => onChange?.(checked)} />
    </label>
  )
}

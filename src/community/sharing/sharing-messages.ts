/*
 * Turns the error words of sharing calls into translated messages. Each exported function picks
 * the table for its action, adding a contact, sending a design or opening a gift, and all of them
 * share one lookup. The same word can therefore give a different message in each action.
 */
import { readRecordText } from '../../basics/record-readers'
import type { CloudAnswer } from '../../platform/cloud/cloud-functions'
import { hasServer } from '../../platform/deployment'
import { translateKey } from '../../ui/language/language'

/** Translates the server's error words. Unlisted ones give a general error message. */
const messages = {
  contact: {
    sharing_id_not_found: 'settings.sharing_contacts.not_found',
    target_not_found: 'settings.sharing_contacts.not_found',
    cannot_add_self: 'settings.sharing_contacts.self_error',
    contact_limit_reached: 'settings.sharing_contacts.contact_limit',
    monthly_unique_target_limit_reached: 'settings.sharing_contacts.monthly_limit',
    too_many_attempts: 'sharing.too_many_tries',
    other: 'settings.sharing_contacts.add_error',
  },
  send: {
    sharing_id_not_found: 'design_picker.share_contact_error',
    contact_not_found: 'design_picker.share_contact_error',
    target_not_found: 'design_picker.share_contact_error',
    cannot_add_self: 'design_picker.share_self_error',
    cannot_share_with_self: 'design_picker.share_self_error',
    too_many_attempts: 'sharing.too_many_tries',
    daily_share_limit_reached: 'sharing.gifts_of_the_day',
    contact_limit_reached: 'settings.sharing_contacts.contact_limit',
    monthly_unique_target_limit_reached: 'settings.sharing_contacts.monthly_limit',
    other: 'design_picker.share_error',
  },
  open: {
    'not-found': 'redemption.orvane_share_not_found',
    share_not_found: 'redemption.orvane_share_not_found',
    'Share not found': 'redemption.orvane_share_not_found',
    'failed-precondition': 'redemption.orvane_share_not_found',
    'resource-exhausted': 'sharing.too_many_tries',
    'permission-denied': 'redemption.orvane_share_access_error',
    other: 'redemption.orvane_share_error',
  },
} as const

function messageOf(table: Readonly<Record<string, string>>, word: unknown): string {
  // A missing or unreadable word becomes an empty name, which no table lists, so it leads to
  // `other`.
  const name = readRecordText(word) ?? ''
  // Only the table's own entries count. A plain lookup of a word such as "constructor" would find
  // an inherited property instead of a translation key.
  const text = translateKey(Object.hasOwn(table, name) ? table[name] : table.other)
  // Without a server, "target_not_found" gives the message for the action followed by the hint
  // about this device. "contact_not_found" is not in the list and gets no hint.
  return notFound.includes(name) && !hasServer ? `${text} ${translateKey('sharing.only_this_device')}` : text
}

/** Errors about unknown people. Without a Firebase project, other people's devices cannot be reached at all. */
const notFound = ['sharing_id_not_found', 'target_not_found']

export const sharingContactErrorMessage = (error: unknown) => messageOf(messages.contact, error)
export const shareErrorMessage = (error: unknown) => messageOf(messages.send, error)
/**
 * `code` comes first, and `error` is used only when `code` is null or undefined. That is why the
 * table mixes both kinds of words.
 */
export const shareCodeErrorMessage = ({ code, error }: CloudAnswer) => messageOf(messages.open, code ?? error)

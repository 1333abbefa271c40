import { type PhotoColorSource, photoColorSources } from '../colour/colour-sources'
import { signedInUser } from '../platform/cloud/session'
import { readRemoteConfigFlag, readRemoteConfigString } from './remote-config'

/** Each feature has a switch for everybody and a list of users who have it in advance. */
const switches = {
  designSharing: ['design_sharing_mvp_enabled', 'design_sharing_mvp_allowed_uids'],
  partnerColours: ['show_corvel_color_picker_tab', 'show_corvel_color_picker_tab_allowed_uids'],
  brandShowcase: ['show_corvel_showcase', 'show_corvel_showcase_allowed_uids'],
} as const

type Feature = keyof typeof switches

const isForEverybody = (feature: Feature) => readRemoteConfigFlag(switches[feature][0])

const allowedUsers = (feature: Feature) =>
  readRemoteConfigString(switches[feature][1])
    .split(/[,\s]+/)
    .filter(Boolean)

export const isFeatureAllowed = (feature: Feature, uid: string | null | undefined) =>
  isForEverybody(feature) || allowedUsers(feature).includes(uid?.trim() ?? '')

export const isDesignSharingEnabled = (uid: string | null | undefined) =>
  isFeatureAllowed('designSharing', uid)

/** True as soon as some users may send designs, because they can send them to anyone. */
export const canReceiveDesigns = () =>
  isForEverybody('designSharing') || allowedUsers('designSharing').length > 0

export const isBrandShowcaseVisible = (uid: string | null | undefined) =>
  isFeatureAllowed('brandShowcase', uid)

/** Whether the signed-in user sees the partner brand among the bead colours and sizes. */
export const partnerBrandVisible = () => isFeatureAllowed('partnerColours', signedInUser()?.uid)

export const offeredColourSources = () =>
  (Object.keys(photoColorSources) as PhotoColorSource[]).filter(
    (source) => source !== 'corvel' || partnerBrandVisible(),
  )

/** The playlist of tutorial videos; empty when no API key is set to read it. */
export const tutorialPlaylistId = () =>
  readRemoteConfigString('youtube_api_key') && readRemoteConfigString('youtube_playlist_id')

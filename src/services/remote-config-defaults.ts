import type { RemoteValue } from '../platform/cloud/cloud'
import { deployment } from '../platform/deployment'

/** Used until the operators' values arrive, and for every key that they have not set. */
export const remoteConfigDefaults = {
  required_app_version: '1.6.5',
  required_launcher_version: '2.1',
  launcher_update_url: deployment.webSite,
  tutorial_video_id: deployment.tutorialVideoId,
  youtube_api_key: deployment.videoKey,
  youtube_playlist_id: deployment.videoPlaylistId,
  gemini_ai_model: 'gemini-3-pro-image-preview',
  design_sharing_mvp_enabled: false,
  design_sharing_mvp_allowed_uids: '',
  show_corvel_color_picker_tab: false,
  show_corvel_color_picker_tab_allowed_uids: '',
  show_corvel_showcase: false,
  show_corvel_showcase_allowed_uids: '',
  corvel_designer_id: 'corvel_designer_id_1',
  corvel_collection_id: '',
  corvel_offers_cache_version: 1,
  clipboard_collection_id: deployment.clipboardCollectionId,
} satisfies Record<string, RemoteValue>

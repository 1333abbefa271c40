/** What differs from one installation of Orvane to the next. Set in the environment of the build. */
const settings = import.meta.env as Record<string, string | undefined>

const text = (name: string, otherwise = '') => settings[`VITE_${name}`]?.trim() || otherwise
const list = (name: string, otherwise = '') =>
  text(name, otherwise)
    .split(/[\s,]+/)
    .filter(Boolean)

export const deployment = {
  /** Without a project id the application runs on the cloud of its own. */
  cloudProject: {
    apiKey: text('FIREBASE_API_KEY'),
    appId: text('FIREBASE_APP_ID'),
    messagingSenderId: text('FIREBASE_MESSAGING_SENDER_ID'),
    projectId: text('FIREBASE_PROJECT_ID'),
    storageBucket: text('FIREBASE_STORAGE_BUCKET'),
    authDomain: text('FIREBASE_AUTH_DOMAIN'),
    measurementId: text('FIREBASE_MEASUREMENT_ID'),
    messagingPublicKey: text('FIREBASE_MESSAGING_PUBLIC_KEY'),
  },
  /** 32 letters and digits. The same value for every installation that shall read the same entries. */
  wrappingKey: text('WRAPPING_KEY'),
  administratorIds: list('ADMINISTRATOR_IDS'),
  webSite: text('WEB_SITE', 'https://orvane.example'),
  supportAddress: text('SUPPORT_ADDRESS', 'support@orvane.example'),
  storePage: text('STORE_PAGE', 'https://orvane.example/app'),
  tutorialVideoId: text('TUTORIAL_VIDEO_ID'),
  videoPlaylistId: text('VIDEO_PLAYLIST_ID'),
  /** With which playlists are read. */
  videoKey: text('YOUTUBE_API_KEY'),
  clipboardCollectionId: text('CLIPBOARD_COLLECTION_ID', 'garden-bands'),
  /** Where photographs of beads come from. Without it there are none. */
  photoServer: text('PHOTO_SERVER').replace(/\/+$/, ''),
  /** Those on the home page. */
  featuredDesignerIds: list('FEATURED_DESIGNER_IDS', 'mira tomas nilufar ines pauline'),
  /** Addresses of the product's own pages elsewhere. */
  community: {
    instagram: text('INSTAGRAM_PAGE', 'https://www.instagram.com/'),
    facebook: text('FACEBOOK_GROUP', 'https://www.facebook.com/groups/'),
    youtube: text('YOUTUBE_VIDEO', 'https://www.youtube.com/'),
    pinterest: text('PINTEREST_PAGE', 'https://www.pinterest.com/'),
    reddit: text('REDDIT_COMMUNITY', 'https://www.reddit.com/r/Beading/'),
  },
  partnerShop: text('PARTNER_SHOP', 'https://corvel.example'),
  partnerCollectionId: text('PARTNER_COLLECTION_ID', 'corvel-classics'),
  partnerPlaylistId: text('PARTNER_PLAYLIST_ID'),
} as const

/** The cloud in the browser answers without a connection, and has no server that sends messages by itself. */
export const hasServer = deployment.cloudProject.projectId !== ''

export const appVersion = __APP_VERSION__

/** How Orvane is installed where a desktop launcher brings it along. In a browser there is no such record. */
export class DesktopLauncherConfig {
  constructor(
    readonly isDesktopLauncher: boolean,
    readonly virtualHostUrl: string,
    readonly packageBundled: boolean,
    readonly manifestBundled: boolean,
    readonly packageSize: number,
  ) {}

  /** For logs: it says that no key is among the fields. */
  toString(): string {
    const fields = Object.entries({ ...this, hasEncryptionKey: false })
    return `DesktopLauncherConfig(${fields.map(([name, value]) => `${name}: ${value}`).join(', ')})`
  }
}

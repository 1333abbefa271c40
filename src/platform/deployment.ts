/** Settings of one installation of Orvane. They come from environment variables at build time. */
const settings = import.meta.env as Record<string, string | undefined>

const text = (name: string, fallback = '') => settings[`VITE_${name}`]?.trim() || fallback
const list = (name: string, otherwise = '') =>
  text(name, otherwise)
    .split(/[\s,]+/)
    .filter(Boolean)

export const deployment = {
  /** Without a project id, the application uses the local cloud in the browser. */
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
  /** 32 letters and digits. Installations that must read the same stored entries need the same key. */
  wrappingKey: text('WRAPPING_KEY'),
  administratorIds: list('ADMINISTRATOR_IDS'),
  webSite: text('WEB_SITE', 'https://orvane.example'),
  supportAddress: text('SUPPORT_ADDRESS', 'support@orvane.example'),
  storePage: text('STORE_PAGE', 'https://orvane.example/app'),
  tutorialVideoId: text('TUTORIAL_VIDEO_ID'),
  videoPlaylistId: text('VIDEO_PLAYLIST_ID'),
  /** The key for reading playlists. */
  videoKey: text('YOUTUBE_API_KEY'),
  clipboardCollectionId: text('CLIPBOARD_COLLECTION_ID', 'garden-bands'),
  /** The server with photographs of beads. Without it, the product shows none. */
  photoServer: text('PHOTO_SERVER').replace(/\/+$/, ''),
  /** The designers on the home page. */
  featuredDesignerIds: list('FEATURED_DESIGNER_IDS', 'mira tomas nilufar ines pauline'),
  /** The product's own pages on other sites. */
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

/** False with the local cloud: it answers offline and cannot send messages by itself. */
export const hasServer = deployment.cloudProject.projectId !== ''

export const appVersion = __APP_VERSION__

/** How a desktop launcher has installed Orvane. In a browser there is no such record. */
export class DesktopLauncherConfig {
  constructor(
    readonly isDesktopLauncher: boolean,
    readonly virtualHostUrl: string,
    readonly packageBundled: boolean,
    readonly manifestBundled: boolean,
    readonly packageSize: number,
  ) {}

  /** The text for logs. It always says that the fields contain no key. */
  toString(): string {
    const fields = Object.entries({ ...this, hasEncryptionKey: false })
    return `DesktopLauncherConfig(${fields.map(([name, value]) => `${name}: ${value}`).join(', ')})`
  }
}

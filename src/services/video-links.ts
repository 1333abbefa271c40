import { openExternalLink } from '../platform/device/open-link'

/** Addresses of a video and of its preview picture on the video service. */
const videoAddress = (id: string) => `https://youtu.be/${id}`
export const videoThumbnail = (id: string) => `https://i.ytimg.com/vi/${id}/hqdefault.jpg`

/** Opens a video in its application or in a new tab. */
export function openTutorialVideo(id: string): boolean {
  return openExternalLink(videoAddress(id))
}

/*
 * Draws one tutorial video as a pressable card with preview, number, title and channel, in a
 * compact or a list form. A press first tells the caller, then opens the video; if that fails, the
 * card logs it and shows a message.
 */
import PlayArrow from '@mui/icons-material/PlayArrow'
import { useState } from 'react'
import { assetAddress } from '../../platform/assets'
import { log } from '../../platform/log'
import { openTutorialVideo, videoThumbnail } from '../../services/video-links'
import { Press } from '../../ui/controls/press'
import { showErrorMessage } from '../../ui/messages/messages'
import type { TutorialVideo } from './video-playlists'
import styles from './videos.module.css'

interface PlaylistVideoCardProps {
  readonly video: TutorialVideo
  readonly variant: 'compact' | 'list'
  /** Called before the video opens. */
  readonly onOpen?: () => void
}

export function PlaylistVideoCard({ video, variant, onOpen }: PlaylistVideoCardProps) {
  // `position` counts from 0 and the badge from 1, so position 0 shows as #1.
  const { videoId, title, channelTitle, position } = video
  // Set when the preview fails to load, which removes it and leaves the bundled picture visible.
  // It is not reset, so another attempt needs a new card; lists that use the video id as key get
  // one for each video.
  const [hasFailed, setFailed] = useState(false)
  const open = () => {
    onOpen?.()
    if (openTutorialVideo(videoId)) return
    log(`[YouTube] Failed to launch video ${videoId}`)
    showErrorMessage('Could not open video.')
  }
  return (
    <Press className={styles.card} data-variant={variant} onClick={open}>
      <span className={styles.picture}>
        {/* A bundled picture behind the preview, which cannot load offline. */}
        <img src={assetAddress('assets/features/feature_3.jpg')} alt="" loading="lazy" />
        {!hasFailed && (
          <img src={videoThumbnail(videoId)} alt="" loading="lazy" onError={() => setFailed(true)} />
        )}
        <span className={styles.number}>#{position + 1}</span>
        <span className={styles.play}>
          <PlayArrow />
        </span>
      </span>
      <span className={styles.texts}>
        {variant === 'list' && <img src={assetAddress('assets/app_logo_needle_2.png')} alt="" />}
        <span>
          <span className={styles.title}>
            <bdi>{title}</bdi>
          </span>
          {channelTitle && (
            <span className={styles.channel}>
              <bdi>{channelTitle}</bdi>
            </span>
          )}
        </span>
      </span>
    </Press>
  )
}

import PlayArrow from '@mui/icons-material/PlayArrow'
import styles from './video-badge.module.css'

/** Shows that a card opens a video outside the application. */
export const VideoBadge = () => (
  <span className={styles.badge}>
    <PlayArrow />
    YouTube
  </span>
)

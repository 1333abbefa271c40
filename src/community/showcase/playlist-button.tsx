/*
 * Renders the button for a playlist's tutorial videos. A press goes through `openPlaylist`, which
 * loads the sheet's code and then shows the sheet.
 */
import PlayArrow from '@mui/icons-material/PlayArrow'
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import styles from './videos.module.css'

export const openPlaylist = oneDialogAtATime(async (playlistId: string) => {
  // Importing here keeps the sheet's module from loading before it is first opened.
  const { showPlaylistSheet } = await import('./playlist-sheet')
  await showPlaylistSheet(playlistId)
})

/** Opens the tutorial videos. Hidden without a playlist. */
export function PlaylistButton({ playlistId }: { playlistId: string }) {
  if (!playlistId) return null
  const title = translateKey('youtube_playlist.title')
  return (
    <Press
      className={styles.button}
      aria-label={title}
      hint={title}
      onClick={() => void openPlaylist(playlistId)}
    >
      <PlayArrow />
    </Press>
  )
}

import PlayArrow from '@mui/icons-material/PlayArrow'
import { Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import styles from './videos.module.css'

const openSheet = oneDialogAtATime(async (playlistId: string) => {
  const { showPlaylistSheet } = await import('./playlist-sheet')
  await showPlaylistSheet(playlistId)
})

interface PlaylistButtonProps {
  readonly playlistId: string
  /** In the flow of what is around it, instead of the lower corner of the page. */
  readonly inline?: boolean
}

/** Tutorial videos, wherever there is a playlist of them. */
export function PlaylistButton({ playlistId, inline = false }: PlaylistButtonProps) {
  if (!playlistId) return null
  const title = translateKey('youtube_playlist.title')
  return (
    <Press
      className={inline ? styles.inlineButton : styles.button}
      aria-label={title}
      hint={title}
      onClick={() => void openSheet(playlistId)}
    >
      <PlayArrow />
    </Press>
  )
}

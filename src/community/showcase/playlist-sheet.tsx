/*
 * Shows the videos of one playlist in a bottom sheet, with a spinner, an error notice or an empty
 * notice in place of the list where needed. The query gets its list through `getPlaylistVideos`,
 * which answers from the device's caches or the network. The refresh button drops the cached
 * copies first, while the retry button just runs the query again.
 */
import CloudOff from '@mui/icons-material/CloudOff'
import PlayArrow from '@mui/icons-material/PlayArrow'
import Refresh from '@mui/icons-material/Refresh'
import VideoLibrary from '@mui/icons-material/VideoLibraryOutlined'
import { Button, CircularProgress } from '@mui/material'
import { useQuery } from '@tanstack/react-query'
import { IconPress } from '../../ui/controls/icon-press'
import { translateKey } from '../../ui/language/language'
import { BottomSheet } from '../../ui/messages/bottom-sheet'
import { openDialog } from '../../ui/messages/dialogs'
import { PlaylistVideoCard } from './video-card'
import { clearPlaylistCache, playlistVideosProvider } from './video-playlists'
import styles from './videos.module.css'

export const showPlaylistSheet = (playlistId: string) =>
  openDialog<void>((close) => <PlaylistSheet playlistId={playlistId} onClose={() => close()} />)

function PlaylistSheet({ playlistId, onClose }: { playlistId: string; onClose: () => void }) {
  // With `networkMode: 'always'` the query also runs offline, where a cached list can still
  // answer. Without retries a failure reaches the error notice at once.
  const videos = useQuery({ ...playlistVideosProvider(playlistId), networkMode: 'always', retry: false })
  // The cache must be cleared before the refetch. Otherwise `getPlaylistVideos` could return the
  // list it keeps in memory and ask no server.
  const refresh = async () => {
    await clearPlaylistCache(playlistId)
    await videos.refetch()
  }
  return (
    <BottomSheet labelledBy="playlist-title" maxWidth={640} onClose={onClose}>
      <header className={styles.sheetBar}>
        <span className={styles.sheetIcon}>
          <PlayArrow />
        </span>
        <h2 id="playlist-title">{translateKey('youtube_playlist.title')}</h2>
        <IconPress
          icon={<Refresh />}
          label={translateKey('youtube_playlist.refresh')}
          disabled={videos.isFetching}
          onClick={() => void refresh()}
        />
      </header>
      <div className={styles.sheetList}>
        {videos.isPending || (videos.isFetching && !videos.data) ? (
          <p className={styles.notice}>
            <CircularProgress />
          </p>
        ) : videos.isError ? (
          <p className={styles.notice}>
            <CloudOff />
            {translateKey('youtube_playlist.error')}
            <Button startIcon={<Refresh />} onClick={() => void videos.refetch()}>
              {translateKey('youtube_playlist.retry')}
            </Button>
          </p>
        ) : videos.data.length === 0 ? (
          <p className={styles.notice}>
            <VideoLibrary />
            {translateKey('youtube_playlist.empty')}
          </p>
        ) : (
          videos.data.map((video) => <PlaylistVideoCard key={video.videoId} video={video} variant="list" />)
        )}
      </div>
    </BottomSheet>
  )
}

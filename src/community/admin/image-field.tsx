/*
 * Edits one picture address that the parent owns: `ImageField` receives `url` and reports changes
 * through `onChange`. The address is typed directly, or `ImageUpload` supplies it. There, picked
 * bytes are held in local state and previewed, and only the separate upload step turns them into
 * an address for the parent. Switching back to the address field unmounts `ImageUpload` and so
 * discards a picture that was picked but not uploaded.
 */
import CheckCircle from '@mui/icons-material/CheckCircle'
import Close from '@mui/icons-material/Close'
import ImageOutlined from '@mui/icons-material/ImageOutlined'
import PhotoCamera from '@mui/icons-material/PhotoCameraOutlined'
import PhotoLibrary from '@mui/icons-material/PhotoLibraryOutlined'
import { Button, LinearProgress, TextField, ToggleButton, ToggleButtonGroup } from '@mui/material'
import { useEffect, useState } from 'react'
import { IconPress } from '../../ui/controls/icon-press'
import { showErrorMessage, showSuccessMessage } from '../../ui/messages/messages'
import styles from './admin.module.css'
import { pickAdminImage, uploadAdminImage } from './admin-upload'

interface ImageFieldProps {
  readonly title: string
  /** The label of the address field. */
  readonly label: string
  readonly hint: string
  /**
   * An empty text means no picture: the preview shows its placeholder, and the line with the
   * address is left out.
   */
  readonly url: string
  readonly onChange: (url: string) => void
  /** Returns the name for the uploaded file. */
  readonly fileKey: () => string | null
  /** Longer addresses are shortened below the picture. */
  readonly maxShownCharacters: number
}

/** A picture that is entered as an address or uploaded from the device. */
export function ImageField({
  title,
  label,
  hint,
  url,
  onChange,
  fileKey,
  maxShownCharacters,
}: ImageFieldProps) {
  // Starts with the address field, even when `url` is already set. Pressing the selected button of
  // an exclusive group again yields null, which `chosen &&` ignores, so one side stays selected.
  const [source, setSource] = useState<'url' | 'upload'>('url')
  return (
    <fieldset className={styles.image}>
      <legend>{title}</legend>
      <ToggleButtonGroup
        exclusive
        fullWidth
        size="small"
        value={source}
        onChange={(_, chosen) => chosen && setSource(chosen)}
      >
        <ToggleButton value="url">URL</ToggleButton>
        <ToggleButton value="upload">Upload</ToggleButton>
      </ToggleButtonGroup>
      {source === 'url' ? (
        <TextField
          fullWidth
          label={label}
          placeholder={hint}
          value={url}
          onChange={(event) => onChange(event.target.value)}
        />
      ) : (
        <ImageUpload url={url} onUploaded={onChange} fileKey={fileKey} />
      )}
      {source === 'upload' && url && (
        <p className={styles.note}>
          <CheckCircle />
          URL: {url.length > maxShownCharacters ? `${url.slice(0, maxShownCharacters)}...` : url}
        </p>
      )}
    </fieldset>
  )
}

interface ImageUploadProps {
  readonly url: string
  readonly onUploaded: (url: string) => void
  readonly fileKey: () => string | null
}

function ImageUpload({ url, onUploaded, fileKey }: ImageUploadProps) {
  const [picked, setPicked] = useState<Uint8Array<ArrayBuffer> | null>(null)
  // The uploaded share from 0 to 1, or null when no upload is running. An upload starts at 0, so
  // the test for it must compare with null and not check for truthiness. A share of 0.429 is shown
  // as 42%.
  const [progress, setProgress] = useState<number | null>(null)
  // A picked picture takes precedence over the stored address, and clearing it brings `url` back.
  const address = useObjectAddress(picked) ?? url
  const pick = async (source: 'gallery' | 'camera') => {
    const bytes = await pickAdminImage(source)
    // Null, for example after cancelling, leaves an earlier pick in place.
    if (bytes) setPicked(bytes)
  }
  const upload = async (bytes: Uint8Array<ArrayBuffer>) => {
    setProgress(0)
    // `fileKey` is called here and not when picking, so the file gets the name that applies at the
    // time of the upload.
    const uploaded = await uploadAdminImage(fileKey(), bytes, setProgress)
    // Comes before the check of the result, so that the buttons return after a failure too.
    // `picked` is kept in that case, and the same bytes can be sent again.
    setProgress(null)
    if (!uploaded) return showErrorMessage('Failed to upload image')
    // Without the picked bytes, the preview falls back to `url`, which the parent replaces through
    // `onUploaded`.
    setPicked(null)
    onUploaded(uploaded)
    showSuccessMessage('Image uploaded successfully!')
  }
  const isUploading = progress !== null
  return (
    <>
      <div className={styles.picture}>
        {address ? (
          <img src={address} alt="" />
        ) : (
          <span>
            <ImageOutlined />
            No image selected
          </span>
        )}
        {picked && (
          <IconPress
            icon={<Close />}
            label="Clear"
            disabled={isUploading}
            onClick={() => setPicked(null)}
            className={styles.clear}
          />
        )}
      </div>
      {isUploading ? (
        <>
          <LinearProgress variant="determinate" value={100 * progress} />
          <p>Uploading... {Math.trunc(100 * progress)}%</p>
        </>
      ) : (
        <div className={styles.pair}>
          <Button variant="outlined" startIcon={<PhotoLibrary />} onClick={() => void pick('gallery')}>
            Gallery
          </Button>
          <Button variant="outlined" startIcon={<PhotoCamera />} onClick={() => void pick('camera')}>
            Camera
          </Button>
        </div>
      )}
      {picked && !isUploading && (
        <Button fullWidth variant="contained" color="success" onClick={() => void upload(picked)}>
          Upload to Storage
        </Button>
      )}
    </>
  )
}

/**
 * Makes bytes usable as an image source. The effect owns the object address and revokes it when
 * `bytes` changes or the component unmounts, because the browser otherwise keeps the blob in
 * memory for as long as the page lives.
 */
function useObjectAddress(bytes: Uint8Array<ArrayBuffer> | null): string | null {
  const [address, setAddress] = useState<string | null>(null)
  useEffect(() => {
    // Resets the state so that the address revoked by the previous cleanup is no longer shown.
    if (!bytes) return setAddress(null)
    const url = URL.createObjectURL(new Blob([bytes]))
    setAddress(url)
    return () => URL.revokeObjectURL(url)
  }, [bytes])
  return address
}

import PhotoCamera from '@mui/icons-material/PhotoCameraOutlined'
import PhotoLibrary from '@mui/icons-material/PhotoLibraryOutlined'
import type { PictureSource } from '../platform/device/pick-file'
import { translateKey } from '../ui/language/language'
import { choose } from '../ui/messages/choose'

/** Asks where to get the picture from. Resolves to undefined when cancelled. */
export const showImageSourceChooser = () =>
  choose<PictureSource>({
    title: translateKey('image_transfer.select_image_source'),
    choices: [
      {
        answer: 'gallery',
        icon: <PhotoLibrary />,
        label: translateKey('image_transfer.gallery'),
        text: translateKey('image_transfer.gallery_subtitle'),
      },
      {
        answer: 'camera',
        icon: <PhotoCamera />,
        label: translateKey('image_transfer.camera'),
        text: translateKey('image_transfer.camera_subtitle'),
      },
    ],
  })

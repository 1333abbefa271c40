import GridOn from '@mui/icons-material/GridOnOutlined'
import { storedDesign } from '../model/stored-designs'
import { idleMoment } from '../platform/device/idle-time'
import { getDesignImage, storedDesignImage } from '../services/thumbnail-service'
import { AsyncPicture } from '../ui/pictures/async-picture'
import styles from './design-picture.module.css'
import type { DesignSummary } from './design-repository'

interface DesignPictureProps extends Pick<DesignSummary, 'id'>, Partial<Pick<DesignSummary, 'lastUpdated'>> {
  /** Of long designs, a card shows a part that can be told from others. */
  readonly shows?: 'card' | 'whole'
}

/** The picture of a stored design: as it was kept, else drawn now. A later state of the design has another one. */
export function DesignPicture({ id, lastUpdated, shows }: DesignPictureProps) {
  return (
    <AsyncPicture
      pictureKey={`${id} ${lastUpdated}`}
      load={(isWanted) => loadDesignPicture(id, shows, isWanted)}
      fit="contain"
      waiting={<span className={styles.waiting} />}
      placeholder={<GridOn color="disabled" sx={{ margin: 'auto' }} />}
    />
  )
}

/** What a picture lies on: white beads and black ones can be seen on it. */
export const pictureGround = { background: '#dde2ea', forcedColorAdjust: 'none' } as const

/** While a list is scrolled, many pictures are asked for that nobody waits for a moment later. */
async function loadDesignPicture(id: string, shows: DesignPictureProps['shows'], isWanted: () => boolean) {
  const kept = await storedDesignImage(id, shows)
  if (kept) return kept
  await idleMoment()
  const design = isWanted() ? storedDesign(id) : null
  return design && getDesignImage(design, shows)
}

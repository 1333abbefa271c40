import GridOn from '@mui/icons-material/GridOnOutlined'
import { storedDesign } from '../model/stored-designs'
import { whenIdle } from '../platform/device/idle-time'
import { getDesignImage, storedDesignImage } from '../services/thumbnail-service'
import { AsyncPicture } from '../ui/pictures/async-picture'
import styles from './design-picture.module.css'
import type { DesignSummary } from './design-repository'

interface DesignPictureProps extends Pick<DesignSummary, 'id'>, Partial<Pick<DesignSummary, 'lastUpdated'>> {
  /** `card`, the default, shows only a distinctive section of a long design. */
  readonly shows?: 'card' | 'whole'
}

/**
 * The picture of a stored design: cached, else downloaded or drawn now. It is loaded again when `lastUpdated` changes.
 */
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

/** The background of bead pictures. Both white and black beads are visible on it. */
export const pictureBackground = { background: '#dde2ea', forcedColorAdjust: 'none' } as const

/**
 * Draws a missing picture only if it is still wanted after an idle moment: scrolling requests many pictures that soon
 * disappear again.
 */
async function loadDesignPicture(id: string, shows: DesignPictureProps['shows'], isWanted: () => boolean) {
  const cached = await storedDesignImage(id, shows)
  if (cached) return cached
  await whenIdle()
  const design = isWanted() ? storedDesign(id) : null
  return design && getDesignImage(design, shows)
}

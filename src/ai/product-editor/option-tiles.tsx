/*
 * Renders the buttons with which the user picks a product type, a scene or hardware, and the
 * smaller ones for quick changes. The first three look up a name and a picture for their code and
 * leave layout and selection mark to one shared tile. No tile remembers whether it is selected:
 * the parent passes that in and has to update it when onSelect is called.
 */
import Check from '@mui/icons-material/Check'
import type { ReactNode } from 'react'
import { classes, Press } from '../../ui/controls/press'
import { hardwareName, productTypeName, sceneName } from './choice-names'
import { HardwarePicture, ProductTypePicture } from './choice-pictures'
import styles from './option-tiles.module.css'
import type { AiHardware, AiProductType, AiSceneStyle } from './product-choices'
import { SceneDrawing } from './scene-drawing'

interface TileProps {
  readonly isSelected: boolean
  readonly onSelect: () => void
}

/**
 * The name is required because it is the visible text of the tile; the pictures inside add no
 * words.
 */
interface OptionTileProps extends TileProps {
  readonly name: string
  readonly details?: string
  readonly className?: string
  /** A picture fills the tile, an icon is centred. */
  readonly children: ReactNode
}

/** One of several options, with its picture and its name below. */
function OptionTile({ name, details, isSelected, onSelect, className, children }: OptionTileProps) {
  // The selection is given twice: aria-pressed tells screen readers, the check mark tells the eye.
  // Empty details leave out the small line.
  return (
    <Press aria-pressed={isSelected} onClick={onSelect} className={classes(styles.tile, className)}>
      {children}
      <span className={styles.name}>
        {name}
        {details && <small>{details}</small>}
      </span>
      {isSelected && <Check className={styles.check} />}
    </Press>
  )
}

/**
 * The type is taken out of the props, and the rest, isSelected and onSelect, goes on to the shared
 * tile unchanged.
 */
export const ProductTypeTile = ({ type, ...tile }: TileProps & { readonly type: AiProductType }) => (
  <OptionTile name={productTypeName(type)} {...tile}>
    <ProductTypePicture type={type} />
  </OptionTile>
)

export const SceneTile = ({ scene, ...tile }: TileProps & { readonly scene: AiSceneStyle }) => (
  <OptionTile name={sceneName(scene)} {...tile}>
    <SceneDrawing scene={scene} />
  </OptionTile>
)

interface HardwareTileProps extends TileProps {
  readonly hardware: AiHardware
  readonly details?: string
}

/**
 * Details travel inside the rest props, so they reach the shared tile without being named here.
 */
export const HardwareTile = ({ hardware, ...tile }: HardwareTileProps) => (
  <OptionTile name={hardwareName(hardware)} {...tile}>
    <HardwarePicture hardware={hardware} />
  </OptionTile>
)

interface QuickChangeTileProps extends TileProps {
  readonly name: string
  readonly isWide?: boolean
  readonly children: ReactNode
}

/** A small tile on the result page. Its name is only a tooltip and a label for screen readers. */
export const QuickChangeTile = ({ name, isSelected, onSelect, isWide, children }: QuickChangeTileProps) => (
  <Press
    aria-pressed={isSelected}
    aria-label={name}
    hint={name}
    onClick={onSelect}
    className={classes(styles.tile, styles.small, isWide && styles.wide)}
  >
    {children}
  </Press>
)

import {
  findLayoutById,
  type LayoutDescriptor,
  layoutForStitchStyle,
} from '../stitch/templates/layout-catalogue'
import { type DesignDocument, designStaggerLayout } from './design-document'

/** The named layout of a design: the one that it names itself, else the one that its own layout amounts to. */
export function layoutOfDesign(design: DesignDocument): LayoutDescriptor {
  return (
    findLayoutById(design.patternId) ?? layoutForStitchStyle(designStaggerLayout(design), design.stitchStyle)
  )
}

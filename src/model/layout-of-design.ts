import {
  findLayoutById,
  type LayoutDescriptor,
  layoutForStitchStyle,
} from '../stitch/templates/layout-catalogue'
import { type DesignDocument, designStaggerLayout } from './design-document'

/** The catalogue layout that the design names, else the one that matches its stored layout. */
export function layoutOfDesign(design: DesignDocument): LayoutDescriptor {
  return (
    findLayoutById(design.patternId) ?? layoutForStitchStyle(designStaggerLayout(design), design.stitchStyle)
  )
}

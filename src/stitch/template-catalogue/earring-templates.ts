/*
 * Defines the catalogue entries for earrings. An entry states its default numbers and their
 * limits, and its createPiece turns the user's choice into a piece. The shaped earrings compute
 * their grid from paramA and sometimes paramB, not from the chosen rows and columns, while the
 * fringe hands its choice to a shared builder.
 */
import { clamp } from '../../basics/rounding'
import { leafEarringTemplate, russianLeafEarringTemplate } from '../templates/earring-templates'
import {
  leafEarringLayout,
  russianLeafLayout,
  star5PinLayout,
  star6PinLayout,
  symmetricalStarLayout,
  triangleLayout,
  warpedSquareLayout,
} from '../templates/layout-builders'
import { triangleDimensions, warpedSquareDimensions } from '../templates/shaped-grids'
import { pinStarTemplate, warpedSquareStarTemplate } from '../templates/star-templates'
import type { InitialPiece, StarMode, StitchTemplate } from './stitch-template'
import { arrows, diamonds, fringePiece, shapedPiece, sidedPiece, stripes, template } from './template-builder'

const symmetricalStar = (sideRows: number) =>
  shapedPiece(warpedSquareStarTemplate(sideRows), symmetricalStarLayout)

/**
 * The record is keyed by StarMode, so a new mode does not compile until it has an entry here. The
 * normal and the symmetrical mode make the same piece.
 */
const starPieces: Readonly<Record<StarMode, (sideRows: number) => InitialPiece>> = {
  normal: symmetricalStar,
  symmetricalStar,
  // A pin star has four grid rows for each pin: with six pins and five side rows the grid is 24 by
  // 20.
  star5Pin: (sideRows) => shapedPiece(pinStarTemplate(sideRows, 5), star5PinLayout),
  star6Pin: (sideRows) => shapedPiece(pinStarTemplate(sideRows, 6), star6PinLayout),
}

/** Earrings with an outline of their own, or made of connected sides. */
export const earringTemplates: readonly StitchTemplate[] = [
  template({
    id: 'warped_square',
    name: 'Warped Square',
    description: '4-sector origami saddle (Hyperbolic Paraboloid)',
    stitchStyle: 'warpedSquare',
    category: 'earring',
    icon: 'warpedSquare',
    defaultRows: 0,
    defaultColumns: 0,
    paramA: 5,
    paramAMin: 3,
    paramAMax: 35,
    ownNumbers: [['num_of_rows', 'paramA']],
    createPiece: ({ paramA }) => {
      // These limits repeat paramAMin and paramAMax above, so change them together. They hold even
      // if a choice arrives with a number outside the range, such as 50, which becomes 35.
      const sideRows = clamp(paramA, 3, 35)
      return sidedPiece(warpedSquareDimensions(sideRows), warpedSquareLayout, sideRows)
    },
  }),
  template({
    id: 'warped_square_star',
    name: 'Star',
    description: 'Warped-square star templates',
    stitchStyle: 'warpedSquare',
    category: 'earring',
    icon: 'star',
    defaultRows: 0,
    defaultColumns: 0,
    paramA: 6,
    paramAMin: 4,
    paramAMax: 35,
    ownNumbers: [['num_of_rows', 'paramA']],
    createPiece: ({ paramA, starMode }) => {
      // For a star, the corner bead counts as a row.
      const sideRows = clamp(paramA - 1, 3, 35)
      // The side rows are added to the piece because the geometry would otherwise derive them from
      // the number of columns.
      return { ...starPieces[starMode](sideRows), sideRows }
    },
    sample: { motif: diamonds, zoom: 1.3 },
  }),
  template({
    id: 'triangle_earring',
    name: 'Triangle',
    description: 'Symmetrical triangle earring',
    stitchStyle: 'triangle',
    category: 'earring',
    icon: 'triangle',
    defaultRows: 0,
    defaultColumns: 0,
    paramA: 7,
    paramAMin: 3,
    paramAMax: 35,
    ownNumbers: [['num_of_rows', 'paramA']],
    createPiece: ({ paramA }) => {
      // The default of 7 side rows makes a grid of 3 by 35, one grid row for each side of the
      // triangle.
      const sideRows = clamp(paramA, 3, 35)
      return sidedPiece(triangleDimensions(sideRows), triangleLayout, sideRows)
    },
  }),
  template({
    id: 'leaf_earring',
    name: 'Folded Leaf',
    description: 'Double Layer leaf-shaped earring (Peyote)',
    stitchStyle: 'peyote',
    category: 'earring',
    icon: 'foldedLeaf',
    defaultRows: 52,
    defaultColumns: 35,
    paramA: 5,
    paramAMin: 2,
    paramAMax: 8,
    paramB: 25,
    paramBMin: 15,
    paramBMax: 40,
    ownNumbers: [
      ['leaf_width', 'paramA'],
      ['leaf_length', 'paramB'],
    ],
    // Both numbers are clamped to the limits stated above. The defaults of 5 and 25 make a grid of
    // 53 by 35.
    createPiece: ({ paramA, paramB }) =>
      shapedPiece(leafEarringTemplate(clamp(paramA, 2, 8), clamp(paramB, 15, 40)), leafEarringLayout),
    sample: { motif: stripes, followsBand: true, zoom: 1.2 },
  }),
  template({
    id: 'russian_leaf_earring',
    name: 'Leaf',
    description: 'Single layer leaf-shaped earring (Brick)',
    stitchStyle: 'brick',
    category: 'earring',
    icon: 'leaf',
    defaultRows: 25,
    paramA: 15,
    paramAMin: 11,
    paramAMax: 30,
    paramB: 11,
    paramBMin: 6,
    paramBMax: 20,
    ownNumbers: [
      ['columns', 'paramA'],
      ['width', 'paramB'],
    ],
    // Here paramA is the number of columns and paramB the width. The defaults of 15 and 11 make a
    // grid of 26 by 15, in which only 187 cells hold a bead.
    createPiece: ({ paramA, paramB }) =>
      shapedPiece(russianLeafEarringTemplate(clamp(paramA, 11, 30), clamp(paramB, 6, 20)), russianLeafLayout),
    sample: { motif: diamonds, zoom: 1.2 },
  }),
  template({
    id: 'fringe_earring',
    name: 'Fringe',
    description: 'Brick top with dangling fringe',
    stitchStyle: 'brick',
    category: 'earring',
    icon: 'fringe',
    defaultRows: 25,
    fringeBrickRows: 10,
    fringeLength: 30,
    drops: 'free',
    createPiece: fringePiece,
    sample: { motif: arrows, choice: { rows: 7, paramA: 17, columns: 11 } },
  }),
]

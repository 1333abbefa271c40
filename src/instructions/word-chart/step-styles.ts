/*
 * Works out which ways of weaving a piece can be offered, which of them the stored settings stand
 * for, and which checkboxes go with it. The kind of a piece is looked up before its stitch, so a
 * leaf or rope gets its own entry whatever stitch it has. The chosen option carries the tutorial
 * style, and `readingSwitches` needs such a style to pick the checkboxes. No state is kept here:
 * loom texts are translated at each call, while the other texts are fixed constants.
 */
import { type Piece, type PieceKind, pieceKind } from '../../stitch/piece'
import type { StitchStyle } from '../../stitch/stitch-style'
import type { StitchTemplate } from '../../stitch/template-catalogue/stitch-template'
import { translateKey } from '../../ui/language/language'
import type { ReadingOptions, TutorialStyle } from './reading-options'

/** A way to weave a piece, as offered to the user. */
export interface StepStyleOption {
  readonly name: string
  readonly description: string
  readonly icon: StitchTemplate['icon']
  readonly tutorialStyle: TutorialStyle
  readonly isTubular: boolean
}

const option = (
  name: string,
  description: string,
  icon: StepStyleOption['icon'],
  tutorialStyle: TutorialStyle = 'rowByRow',
  isTubular = false,
): StepStyleOption => ({ name, description, icon, tutorialStyle, isTubular })

/**
 * A kind without an entry here falls through to the options of its stitch.
 */
const byKind: Partial<Record<PieceKind, StepStyleOption>> = {
  foldedLeaf: option('Leaf Earring', 'Side-by-side layer peyote steps', 'foldedLeaf'),
  bentLeaf: option('Russian Leaf', 'Diagonal Peyote steps', 'leaf'),
  fringe: option('Fringe Earring', 'Brick top + fringe steps', 'fringe'),
  ornament: option('Crochet Ornament', 'Spiral bead crochet steps', 'globe'),
  rope: option('Crochet Rope', 'Row-by-row bead crochet steps', 'rope'),
}

/**
 * The order matters, because the first entry of a list is used when no tutorial style matches.
 * Loom is excluded as its texts have to be translated on each call.
 */
const byStitch: Readonly<Record<Exclude<StitchStyle, 'loom'>, readonly StepStyleOption[]>> = {
  peyote: [
    option('Peyote', 'single rows', 'peyote', 'evenOdd'),
    option('Tubular', 'Tubular peyote rotation', 'layers', 'evenOdd', true),
    option('Speed Weaving', 'Peyote double rows', 'peyoteTwoDrop'),
    option('Brick for Peyote', 'Stitch peyote design as brick steps', 'brick', 'columnByColumn'),
  ],
  brick: [
    option('Brick Stitch', 'Row by row, alternating', 'brick'),
    option('Brick (peyote-style)', 'Peyote stitch steps', 'peyote', 'evenOdd'),
  ],
  triangle: [option('Triangle', 'Peyote/HB earring steps', 'triangle')],
  crochet: [option('Crochet', 'Spiral bead crochet', 'globe')],
  herringbone: [option('Peyote/Herringbone', 'V-shape chevron steps', 'kite')],
  warpedSquare: [option('Warped Square', 'Warped square steps', 'warpedSquare')],
}

/** The ways in which a piece can be woven. The first is the default. */
export function stepStyleOptions(piece: Pick<Piece, 'style' | 'layout'>): readonly StepStyleOption[] {
  const own = byKind[pieceKind(piece)]
  if (own) return [own]
  if (piece.style !== 'loom') return byStitch[piece.style]
  const [name, description] = ['name', 'description'].map((key) =>
    translateKey(`tutorial.step_style.loom.${key}`),
  )
  return [option(name, description, 'grid')]
}

/** The option that matches the settings. A piece with a single option always uses that one. */
export function stepStyleOf(
  piece: Pick<Piece, 'style' | 'layout'>,
  { tutorialStyle, isTubular }: Pick<ReadingOptions, 'tutorialStyle' | 'isTubular'>,
): StepStyleOption {
  const options = stepStyleOptions(piece)
  // The style counts for more than the tubular flag. Brick with `evenOdd` and `isTubular` true
  // finds no tubular entry and takes 'Brick (peyote-style)'. A triangle with `evenOdd` matches
  // nothing and gets its only option, so the result can have another style than the settings.
  const sameStyle = options.filter((option) => option.tutorialStyle === tutorialStyle)
  return sameStyle.find((option) => option.isTubular === isTubular) ?? sameStyle[0] ?? options[0]
}

/**
 * A field added to `ReadingOptions` is accepted as a checkbox automatically, so one that is not
 * boolean must be excluded here too.
 */
type Switch = Exclude<keyof ReadingOptions, 'tutorialStyle' | 'isTubular' | 'stepSize'>

/** A reading option with a checkbox. `isInverted` means that the label says the opposite of the stored value. */
interface ReadingSwitch {
  readonly field: Switch
  readonly label: string
  readonly isInverted?: boolean
}

const loomSwitch = (field: Switch, key: string): ReadingSwitch => ({
  field,
  label: translateKey(`tutorial.step_style.loom.${key}`),
})

/** The checkboxes for a piece and its step style. */
export function readingSwitches(
  piece: Pick<Piece, 'style' | 'layout'>,
  tutorialStyle: TutorialStyle,
): readonly ReadingSwitch[] {
  const kind = pieceKind(piece)
  // A function, so that the label is translated only for ropes and looms, which share this field.
  const fromBottom = () => loomSwitch('loomStartFromBottom', 'start_from_bottom')
  if (kind === 'fringe') {
    return [{ field: 'fringeBrickStartFromBottom', label: 'Start brick section from bottom' }]
  }
  if (kind === 'rope') return [fromBottom()]
  // Must come before the tests of the stitch, or a leaf in peyote or brick would get the
  // checkboxes for plain rows.
  if (kind === 'foldedLeaf' || kind === 'bentLeaf') return []
  if (piece.style === 'loom') {
    return [
      loomSwitch('loomAlternateDirection', 'alternate_direction'),
      fromBottom(),
      loomSwitch('loomStartAtLeftEdge', 'start_at_left_edge'),
      loomSwitch('loomMirrixShedding', 'mirrix_shedding'),
    ]
  }
  // Undefined for other stitches, which then skip the next block. The first word names the line
  // that is read, the second the starter.
  const line = { peyote: ['row', 'peyote'], brick: ['column', 'brick'] }[piece.style as string]
  if (tutorialStyle === 'evenOdd' && line) {
    const starter = `Use ${line[1]} starter (single ${line[0]} start)`
    return [
      { field: 'startFromWidestRow', label: `Start from widest ${line[0]}` },
      { field: 'combineStartingRow', label: starter, isInverted: true },
    ]
  }
  if (piece.style !== 'brick') return []
  return [
    { field: 'startFromWidestRow', label: 'Start from widest row' },
    { field: 'brickStartFromBottom', label: 'Start from bottom row' },
  ]
}

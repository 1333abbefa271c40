/*
 * Turns the text of the sample designs into grids of colours and finds the stitch and layout for
 * each. `readDesigns` splits the text into entries and writes out repeated rows, but keeps beads
 * as letters and codes. `gridOfSample` then replaces the letters by colours through a lookup that
 * the caller passes in, and `stitchOfSample` resolves the layout id. The functions share no state
 * that changes.
 */
import { type Argb, noBead } from '../../basics/argb'
import { type Grid, gridFrom } from '../../basics/grid'
import { defaultStaggerLayout, ropeLayout, type StaggerLayout } from '../../stitch/stagger-layout'
import {
  brick3on4Layout,
  brickDropLayout,
  fringeLayout,
  gourdLayout,
  loomVLayout,
  peyoteDropLayout,
  russianLeafLayout,
  star5PinLayout,
  star6PinLayout,
} from '../../stitch/templates/layout-builders'
import { findLayoutById, type LayoutDescriptor } from '../../stitch/templates/layout-catalogue'

export interface SampleDesign {
  readonly id: string
  readonly name: string
  readonly layoutId: string
  readonly collection: string
  readonly tags: readonly string[]
  /** True when the picture shows the band horizontally. */
  readonly isHorizontal: boolean
  /** Bead codes by the letter that stands for them. */
  readonly beads: ReadonlyMap<string, string>
  /**
   * One string a row, one letter a bead. Repeated blocks are already written out.
   */
  readonly rows: readonly string[]
}

/** Parses designs.txt. Its header describes the format. */
export function readDesigns(text: string): SampleDesign[] {
  // Each entry starts with "# " at the beginning of a line. The first part is the header before
  // the first entry, so it is dropped.
  return text
    .split(/^# /m)
    .slice(1)
    .map((entry) => {
      // The first three lines are fixed, the rest are rows. The second reads like "loom_v in
      // orchard: fruit summer (lying)", where the part in brackets is optional. A line of another
      // form makes the destructuring throw.
      const [name, description, beads, ...rows] = entry.trim().split('\n')
      const [, layoutId, collection, tags, view] = /^(\S+) in (\S+): ([^(]*)(?:\((\w+)\))?$/.exec(
        description,
      )!
      // "Garden path" becomes "garden-path", so two designs whose names differ only in case would
      // share an id.
      return {
        id: name.toLowerCase().replaceAll(' ', '-'),
        name,
        layoutId,
        collection,
        tags: tags.trim().split(' '),
        isHorizontal: view === 'lying',
        beads: new Map(beads.split(', ').map((bead) => bead.split(' ') as [string, string])),
        rows: unroll(rows),
      }
    })
}

/** Repeats the rows between "5 times" and "end". */
function unroll(lines: readonly string[]): string[] {
  const rows: string[] = []
  // Holds one block at a time, so blocks cannot be nested.
  let repeated = { from: 0, times: 1 }
  for (const line of lines) {
    if (line.endsWith(' times')) {
      repeated = { from: rows.length, times: Number.parseInt(line, 10) }
    } else if (line === 'end') {
      const repeat = rows.slice(repeated.from)
      // Starts at 1 because the block is already in `rows` once: two rows after "5 times" are
      // added four more times, which makes ten.
      for (let times = 1; times < repeated.times; times += 1) rows.push(...repeat)
    } else rows.push(line)
  }
  return rows
}

export function gridOfSample({ rows, beads }: SampleDesign, colourOf: (code: string) => Argb): Grid {
  // Looks up each colour once. A letter that is not in the list of beads becomes an empty place in
  // the grid.
  const colours = new Map([...beads].map(([letter, code]) => [letter, colourOf(code)]))
  return gridFrom(rows.map((row) => Array.from(row, (letter) => colours.get(letter) ?? noBead)))
}

/** Layouts other than the default one of a stitch. */
const layouts: Readonly<Record<string, StaggerLayout>> = {
  loom_v: loomVLayout,
  peyote_2drop: peyoteDropLayout(2),
  peyote_3drop: peyoteDropLayout(3),
  peyote_gourd: gourdLayout('columns'),
  brick_2drop: brickDropLayout(2),
  brick_3drop: brickDropLayout(3),
  brick_gourd: gourdLayout('rows'),
  brick_3on4loom: brick3on4Layout,
  fringe_earring: fringeLayout(1, 11),
  russian_leaf_earring: russianLeafLayout,
  warped_square_star_5pin: star5PinLayout,
  warped_square_star_6pin: star6PinLayout,
  crochet_rope: ropeLayout,
}

export function stitchOfSample({ layoutId }: SampleDesign): {
  readonly descriptor: LayoutDescriptor
  readonly layout: StaggerLayout
} {
  // The id must be in the catalogue. The table above only overrides the layout, while the stitch
  // itself comes from the descriptor.
  const descriptor = findLayoutById(layoutId)!
  return { descriptor, layout: layouts[layoutId] ?? defaultStaggerLayout(descriptor.stitchStyle) }
}

import type { CellReference, Grid } from '../../basics/grid'
import {
  type SideProfile,
  sideProfile,
  triangleSideRows,
  warpedSquareSideRows,
} from '../../stitch/side-profile'
import { isBead } from './bead-cells'
import { headingStep, type PlannedStep, plannedStep } from './step-model'

/** A step of a triangle or warped square. Both are woven in rings from the middle. Each row of the grid is one side. */
interface RingStep {
  readonly kind: 'start' | 'side' | 'corner' | 'stepUp' | 'connection'
  /** Starts at 1 in the middle. A step up belongs to the ring that it completes. */
  readonly ring: number
  readonly beads: readonly CellReference[]
}

interface RingGroup {
  readonly kind: RingStep['kind']
  readonly ring: number
  readonly stepsUp: boolean
  /** Includes cells without beads, so that all others keep their positions. */
  readonly cells: CellReference[]
}

/** The columns of each ring. They are the same on every side. */
function ringColumns({ counts, starts, middleIndex }: SideProfile): number[][] {
  const rings: number[][] = []
  counts.forEach((count, line) => {
    for (let bead = 0; bead < count; bead++) {
      const ring = 2 * bead + Math.abs(line - middleIndex)
      rings[ring] ??= []
      rings[ring].push(starts[line] + bead)
    }
  })
  return rings
}

/** The steps of one triangle or square, ring by ring. */
function ringSteps(grid: Grid, profile: SideProfile): RingStep[] {
  const isConnected = grid.some((_, side) => isBead(grid, side, profile.beads - 1))
  const rings = ringColumns(profile)
  const groups = rings.flatMap((columns, index) => {
    const cells = grid.flatMap((_, row) => columns.map((column) => ({ row, column })))
    const rotated = [...cells.slice(index % cells.length), ...cells.slice(0, index % cells.length)]
    const isLast = index === rings.length - 1
    return ringGroups(rotated, index + 1, { sides: grid.length, isLast, isConnected })
  })
  if (isConnected && rings.length > 2) closeLastRing(groups, rings.length)
  return withoutEmptyGroups(grid, groups)
}

function ringGroups(
  cells: CellReference[],
  ring: number,
  { sides, isLast, isConnected }: { sides: number; isLast: boolean; isConnected: boolean },
): RingGroup[] {
  const group = (kind: RingStep['kind'], cells: CellReference[], stepsUp = false): RingGroup => ({
    kind,
    ring,
    stepsUp,
    cells,
  })
  if (cells.length <= sides) return [group(ring === 1 ? 'start' : 'side', cells)]
  if (isLast && !isConnected) {
    return [...new Set(cells.map(({ row }) => row))].map((side) =>
      group(
        'side',
        cells.filter(({ row }) => row === side),
      ),
    )
  }

  // Because it was rotated, the ring starts and ends in the middle of a side.
  const runs: CellReference[][] = []
  for (const cell of cells) {
    if (runs.at(-1)?.[0].row === cell.row) runs.at(-1)!.push(cell)
    else runs.push([cell])
  }
  return runs.flatMap((run, index) => {
    const next = runs[index + 1]
    const inner = run.slice(index > 0 ? 1 : 0, next ? -1 : undefined)
    const between = inner.length > 0 ? [group('side', inner)] : []
    if (!next) return between
    return [...between, group('corner', [run.at(-1)!, next[0]], index === 0 && ring > 1 && !isLast)]
  })
}

/** In the last ring, corners are sewn bead by bead, and the bead that connects both ends comes first. */
function closeLastRing(groups: RingGroup[], lastRing: number) {
  const first = groups.findIndex(({ ring }) => ring === lastRing)
  for (let index = groups.length - 2; index >= first; index--) {
    const { kind, cells } = groups[index]
    if (kind === 'corner') groups[index + 1].cells.unshift(cells.pop()!)
  }
  const cells = groups.at(-1)!.cells
  if (cells.length > 1) {
    groups.splice(first, 0, { kind: 'connection', ring: lastRing, stepsUp: false, cells: [cells.pop()!] })
  }
}

/** Leaves out groups without beads. The first "step up" among them is kept for the next beads. */
function withoutEmptyGroups(grid: Grid, groups: readonly RingGroup[]): RingStep[] {
  const steps: RingStep[] = []
  let pendingHeading: RingStep | null = null
  for (const { kind, ring, stepsUp, cells } of groups) {
    const heading: RingStep | null = stepsUp ? { kind: 'stepUp', ring: ring - 1, beads: [] } : null
    const beads = cells.filter(({ row, column }) => isBead(grid, row, column))
    if (beads.length === 0) {
      pendingHeading ??= heading
      continue
    }
    if (pendingHeading) steps.push(pendingHeading)
    if (heading) steps.push(heading)
    pendingHeading = null
    steps.push({ kind, ring, beads })
  }
  return steps
}

const ringStep = (label: string, beads: readonly CellReference[]) => plannedStep(label, 'right', -1, beads)

export function warpedSquareSteps(grid: Grid, sideRows: number | null): PlannedStep[] {
  if (grid.length !== 4) return []
  const profile = sideProfile(sideRows ?? warpedSquareSideRows(grid[0].length))
  return ringSteps(grid, profile).map(({ kind, ring, beads }) => {
    const label = {
      start: 'R1 Start &',
      side: `Row ${ring}`,
      corner: `Row ${ring} · Corner${beads.length === 2 ? ' &' : ''}`,
      stepUp: `Row ${ring} · Step up`,
      connection: 'Connection',
    }[kind]
    return ringStep(label, beads)
  })
}

/** A star consists of several squares. A grid with only one square stands for all of them. */
export function warpedSquareStarSteps(grid: Grid, pins: number, sideRows: number | null): PlannedStep[] {
  if (grid.length === 4) {
    const square = warpedSquareSteps(grid, sideRows)
    const [first, last] = [`Weave this square ${pins} times`, `Square done: weave ${pins} of them in all`]
    return square.length > 0 ? [headingStep(first), ...square, headingStep(last)] : []
  }
  const squares = Math.min(pins, Math.floor(grid.length / 4))
  return Array.from({ length: squares }, (_, square) => {
    const firstRow = 4 * square
    const steps = warpedSquareSteps(grid.slice(firstRow, firstRow + 4), sideRows)
    if (steps.length === 0) return []
    return [
      headingStep(` Warped Square ${square + 1} `),
      ...steps.map((step) => ({
        ...step,
        label: `WS ${square + 1} · ${step.label}`,
        positions: step.positions.map(({ row, column }) => ({ row: row + firstRow, column })),
      })),
    ]
  }).flat()
}

export function triangleSteps(grid: Grid, sideRows: number | null): PlannedStep[] {
  if (grid.length !== 3) return []
  const profile = sideProfile(sideRows ?? triangleSideRows(grid[0].length))
  const steps = ringSteps(grid, profile)
  const firstRing = ringColumns(profile).findIndex((columns) =>
    columns.some((column) => grid.some((_, side) => isBead(grid, side, column))),
  )
  return firstRing > 1
    ? openTriangleSteps(grid, steps, ringColumns(profile), firstRing + 1)
    : steps.map(({ kind, ring, beads }) => ringStep(triangleLabel(kind, ring), beads))
}

const triangleLabel = (kind: RingStep['kind'], ring: number) =>
  ({
    start: 'Start',
    side: `Row ${ring}`,
    corner: `Row ${ring} · Corner`,
    stepUp: `Row ${ring} · Step up`,
    connection: 'Connection',
  })[kind]

/** A triangle with a hole is woven in two layers that are zipped together. */
function openTriangleSteps(
  grid: Grid,
  steps: readonly RingStep[],
  rings: readonly number[][],
  firstRing: number,
): PlannedStep[] {
  /** The steps outside a ring. Their ring numbers are reduced by `shift`. */
  const layer = (outside: number, shift: number, steps: readonly RingStep[]) =>
    steps
      .filter(({ kind, ring }) => kind === 'connection' || ring > outside)
      .map(({ kind, ring, beads }) =>
        ringStep(kind === 'stepUp' ? 'Step up' : triangleLabel(kind, ring - shift), beads),
      )

  const doubleRows = [1, 2, 0].map((row) => {
    const beadsOf = (ring: number) =>
      (rings[ring - 1] ?? [])
        .filter((column) => isBead(grid, row, column))
        .map((column): CellReference => ({ row, column }))
    const [inner, outer] = [beadsOf(firstRing), beadsOf(firstRing + 1)]
    const longest = Math.max(inner.length, outer.length)
    const beads = Array.from({ length: longest }, (_, index) => [outer[index], inner[index]])
    return ringStep(
      'Row 1&2',
      beads.flat().filter((bead) => bead !== undefined),
    )
  })

  const firstLayer = layer(firstRing + 1, firstRing - 1, steps)
  const begins = firstLayer.findIndex(({ label }) => label !== 'Connection')
  if (begins >= 0) firstLayer.splice(begins, 0, headingStep('Step up'))

  const lastStepUp = steps.findLastIndex(({ kind }) => kind === 'stepUp')
  const inside = steps.slice(0, Math.max(0, lastStepUp))
  const firstStepUp = inside.findIndex(({ kind, ring }) => kind === 'stepUp' && ring === firstRing + 1)
  return [
    headingStep(' Layer 1 '),
    ...doubleRows.filter(({ positions }) => positions.length > 0),
    ...firstLayer,
    headingStep(' Layer 2 '),
    ...layer(firstRing, firstRing, firstStepUp < 0 ? inside : inside.toSpliced(firstStepUp, 1)),
    headingStep('Zip and Finish'),
  ]
}

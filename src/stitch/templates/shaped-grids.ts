import { sideProfile } from '../side-profile'

export interface GridSize {
  readonly rows: number
  readonly columns: number
}

/** One grid row for each side, with a column for each of its beads. */
export function triangleDimensions(sideRows: number): GridSize {
  return { rows: 3, columns: sideProfile(sideRows).beads }
}

export function warpedSquareDimensions(sideRows: number): GridSize {
  return { rows: 4, columns: sideProfile(sideRows).beads }
}

import { sideProfile } from '../side-profile'

export interface GridSize {
  readonly rows: number
  readonly columns: number
}

/** A row for each side, as long as the side has beads. */
export function triangleDimensions(sideRows: number): GridSize {
  return { rows: 3, columns: sideProfile(sideRows).beads }
}

export function warpedSquareDimensions(sideRows: number): GridSize {
  return { rows: 4, columns: sideProfile(sideRows).beads }
}

/** The order in which a chart is read. Stored progress contains the index in this list. */
export const tutorialStyles = ['rowByRow', 'evenOdd', 'columnByColumn'] as const
export type TutorialStyle = (typeof tutorialStyles)[number]

/** The options for generating the steps of a design. */
export interface ReadingOptions {
  readonly tutorialStyle: TutorialStyle
  /** For peyote that is woven in rounds. */
  readonly isTubular: boolean
  readonly startFromWidestRow: boolean
  /** Combines the first two rows in one step. */
  readonly combineStartingRow: boolean
  readonly loomAlternateDirection: boolean
  readonly loomStartFromBottom: boolean
  readonly loomStartAtLeftEdge: boolean
  readonly loomMirrixShedding: boolean
  readonly brickStartFromBottom: boolean
  readonly fringeBrickStartFromBottom: boolean
  /** The maximum number of beads per step, in units of `stepSizeUnit`. 0 for whole rows. */
  readonly stepSize: number
}

export const defaultReadingOptions: ReadingOptions = {
  tutorialStyle: 'evenOdd',
  isTubular: false,
  startFromWidestRow: false,
  combineStartingRow: true,
  loomAlternateDirection: false,
  loomStartFromBottom: false,
  loomStartAtLeftEdge: false,
  loomMirrixShedding: false,
  brickStartFromBottom: false,
  fringeBrickStartFromBottom: true,
  stepSize: 0,
}

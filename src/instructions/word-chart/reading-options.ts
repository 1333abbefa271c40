/** In which order a chart is read. Progress is stored as the place in this list. */
export const tutorialStyles = ['rowByRow', 'evenOdd', 'columnByColumn'] as const
export type TutorialStyle = (typeof tutorialStyles)[number]

/** How the reading steps of a design are made. */
export interface ReadingOptions {
  readonly tutorialStyle: TutorialStyle
  /** Peyote woven in rounds. */
  readonly isTubular: boolean
  readonly startFromWidestRow: boolean
  /** The first two rows are one step. */
  readonly combineStartingRow: boolean
  readonly loomAlternateDirection: boolean
  readonly loomStartFromBottom: boolean
  readonly loomStartAtLeftEdge: boolean
  readonly loomMirrixShedding: boolean
  readonly brickStartFromBottom: boolean
  readonly fringeBrickStartFromBottom: boolean
  /** Beads a step; 0 for whole rows. */
  readonly stepSize: number
}

export const firstReadingOptions: ReadingOptions = {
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

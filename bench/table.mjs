import { patternDocument } from './documents.mjs'
import { buildingTime, contextsLeft, costOfTurning } from './finished-pieces.mjs'
import { libraryOfThousands, openLargeDesign } from './library.mjs'
import { paintingSpeed } from './painting.mjs'
import { photographToBeads } from './photographs.mjs'
import { slowStart, slowTouches } from './slow-phone.mjs'
import { firstVisitScripts, startWithFullLibrary } from './start.mjs'
import { panAndZoomRate, pointerToPixels, undoTime } from './touching.mjs'
import { wordChartTime } from './weaving.mjs'

/** The speed that Orvane promises. A row without `measure` is for a feature that does not exist yet. */
export const table = [
  { work: 'Start with 500 stored designs of 50 × 50', atMost: '1 s', measure: startWithFullLibrary },
  {
    work: 'First visit: scripts before the first screen, gzipped',
    atMost: '250 kB',
    measure: firstVisitScripts(),
  },
  {
    work: 'The same with a Firebase project',
    atMost: '300 kB',
    measure: firstVisitScripts({ hasProject: true }),
  },
  {
    work: "On a processor four times slower: script, style and layout of the editor's start",
    atMost: '1.2 s',
    measure: slowStart,
  },
  { work: 'The same for a touch', atMost: '200 ms', measure: slowTouches },
  {
    work: 'A library of 2,000 designs of 50 × 50: opening, scrolling, searching',
    atMost: '500 ms, 60 frames a second',
    measure: libraryOfThousands,
  },
  {
    work: 'A painted bead on 300 × 300 realistic beads, pointer to pixels',
    atMost: '16 ms',
    measure: pointerToPixels,
  },
  { work: 'Panning and zooming the same grid', atMost: '60 frames a second', measure: panAndZoomRate },
  {
    work: 'The grid alone, 300 × 300: painting, panning, pinching',
    atMost: '60 frames a second',
    measure: paintingSpeed('peyote'),
  },
  {
    work: 'The same for a star of six pins with 35 side rows',
    atMost: '60 frames a second',
    measure: paintingSpeed('star'),
  },
  {
    work: 'The same for a triangle of 35 side rows',
    atMost: '60 frames a second',
    measure: paintingSpeed('triangle'),
  },
  { work: 'Opening a 300 × 300 design', atMost: '300 ms', measure: openLargeDesign },
  { work: 'Undo on it', atMost: '16 ms', measure: undoTime },
  {
    work: 'A 12-megapixel photograph to 300 × 300 beads in 50 colours',
    atMost: '0.6 s',
    measure: photographToBeads,
  },
  { work: 'Word chart of 90,000 beads', atMost: '200 ms', measure: wordChartTime },
  {
    work: 'Pattern document of a 100 × 100 design with letters',
    atMost: '1 s',
    measure: patternDocument(100),
  },
  { work: 'Pattern document of a 300 × 300 design', atMost: '4 s', measure: patternDocument(300) },
  { work: '3-D piece of 90,000 beads', atMost: '0.3 s', measure: buildingTime },
  {
    work: 'Turning a bracelet of 5,000 beads, beside a bare scene of as many triangles',
    atMost: 'as a ratio',
    measure: costOfTurning,
  },
  { work: 'Twenty 3-D views opened and left', atMost: 'none stays', measure: contextsLeft },
]

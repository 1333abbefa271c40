import { colorFromHex } from '../../basics/colour-text'
import { type BeadColorData, finishFromName } from '../bead-colour'

/** Parses a catalogue with one bead per line: "DB0001 31323A Gunmetal". */
export function beadsFromRows(brand: string, rows: string): readonly BeadColorData[] {
  return rows
    .trim()
    .split('\n')
    .map((row) => {
      const [code, hex] = row.split(' ', 2)
      const name = row.slice(code.length + hex.length + 2)
      return { colour: colorFromHex(hex), code, name, brand, finish: finishFromName(name) }
    })
}

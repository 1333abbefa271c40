/*
 * Draws a square PNG with up to two initials, for use where a name and an id are known. The id
 * alone decides the ground colour, and the text colour is chosen to contrast with it.
 */
import { type Argb, contrastColour, cssColour } from '../basics/argb'
import { firstCharacters } from '../basics/characters'
import { encodePng } from '../platform/device/picture-codec'
import { logError } from '../platform/log'
import { hiddenCanvas } from '../ui/pictures/canvas'

const side = 300

/** The first letters of a name on a colour that belongs to the id. */
export async function renderInitialsImage(name: string, id: string): Promise<Uint8Array | null> {
  try {
    const canvas = hiddenCanvas(side, side)
    const ground = colourOfText(id)
    canvas.fillStyle = cssColour(ground)
    canvas.fillRect(0, 0, side, side)
    canvas.fillStyle = cssColour(contrastColour(ground, 0.5))
    canvas.font = '700 120px "Roboto Variable", sans-serif'
    canvas.textAlign = 'center'
    canvas.textBaseline = 'middle'
    canvas.fillText(firstCharacters(name, 2).toUpperCase(), side / 2, side / 2)
    // Awaited here so that a failed encoding reaches the catch block and gives null.
    return await encodePng(canvas.canvas)
  } catch (error) {
    logError('Error generating text image: ', error)
    return null
  }
}

/** Always the same colour for the same text. */
function colourOfText(text: string): Argb {
  let hash = 0
  // Math.imul and | 0 keep the hash within 32 bits. For "ab": 97 * 31 + 98 = 3105, or 0xc21.
  for (const character of text) hash = (Math.imul(hash, 31) + character.codePointAt(0)!) | 0
  // The top byte is forced to ff for an opaque colour, and >>> 0 makes the number unsigned: "ab"
  // gives 0xff000c21.
  return (0xff000000 | hash) >>> 0
}

import type PDFDocument from 'pdfkit'
import type { EmbeddedFont } from 'pdfkit'
import { logError } from '../../platform/log'

const files = import.meta.glob<string>(
  [
    '/node_modules/@fontsource/roboto/files/roboto-{latin,math,latin-ext,greek,cyrillic}-{400,700}-normal.woff',
    '/node_modules/@fontsource/vazirmatn/files/vazirmatn-arabic-{400,700}-normal.woff',
    '/node_modules/@fontsource/noto-sans-symbols-2/files/noto-sans-symbols-2-symbols-400-normal.woff',
    '/node_modules/@fontsource/noto-emoji/files/noto-emoji-emoji-400-normal.woff',
  ],
  { query: '?url', import: 'default', eager: true },
)

const characterSets = import.meta.glob<Record<string, string>>(
  '/node_modules/@fontsource/{roboto,vazirmatn,noto-sans-symbols-2}/unicode.json',
  { import: 'default', eager: true },
)

/** A subset of a typeface, such as its Cyrillic letters. Earlier faces in `faces` are preferred. */
interface Face {
  readonly family: string
  readonly part: string
  readonly weights: readonly number[]
}

const faces: readonly Face[] = [
  ...['latin', 'latin-ext', 'greek', 'cyrillic', 'math'].map((part) => ({
    family: 'roboto',
    part,
    weights: [400, 700],
  })),
  { family: 'vazirmatn', part: 'arabic', weights: [400, 700] },
  { family: 'noto-sans-symbols-2', part: 'symbols', weights: [400] },
  { family: 'noto-emoji', part: 'emoji', weights: [400] },
]

const fileOf = ({ family, part }: Face, weight: number) =>
  files[`/node_modules/@fontsource/${family}/files/${family}-${part}-${weight}-normal.woff`]

/** Large, and not installed with the application. They are cached when the first document is made. */
export const symbolFiles = faces
  .filter(({ family }) => family.startsWith('noto'))
  .map((face) => fileOf(face, face.weights[0]))

/** Emoji always use the emoji face, because it can join sequences. Other faces only have single symbols. */
const emoji = /\p{Emoji_Presentation}|\ufe0f/u

function isMadeFor({ family, part }: Face, cluster: string): boolean {
  if (family === 'noto-emoji') return /\p{Emoji}/u.test(cluster)
  if (emoji.test(cluster)) return false
  const ranges = characterSets[`/node_modules/@fontsource/${family}/unicode.json`][part]
  const code = cluster.codePointAt(0)!
  return ranges.split(',').some((range) => {
    const [first, last = first] = range.slice(2).split('-')
    return code >= Number.parseInt(first, 16) && code <= Number.parseInt(last, 16)
  })
}

/** Glyphs of one face, as hexadecimal codes for the PDF. The width is relative to the font size. */
export interface GlyphRun {
  readonly font: EmbeddedFont
  readonly glyphs: string
  readonly width: number
}

const segmenter = new Intl.Segmenter()

/** Printed in place of a character that no face has. */
const replacement = '?'

/** Control characters, such as direction marks. They have no glyph. */
const invisible = /[\u00ad\u200b\u200e\u200f\u2028-\u202e\u2060-\u2069\ufeff\p{Cc}]/u

/** Scripts in which the shape of a letter depends on its neighbours. */
const joiningScripts = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/

export type FontFile = (address: string) => Promise<Uint8Array>

/** The typefaces of a document. Only those that its texts need are loaded. */
export class PdfFonts {
  private readonly fonts = new Map<string, EmbeddedFont>()
  private readonly faceOfCluster = new Map<string, Face | null>()
  private readonly glyphCaches = [new Map<string, GlyphRun | null>(), new Map<string, GlyphRun | null>()]

  constructor(
    private readonly pdf: PDFDocument,
    private readonly loadFile: FontFile,
  ) {}

  /** Must be called with all texts before any of them is laid out. */
  async load(texts: Iterable<string>): Promise<void> {
    const clusters = new Set<string>([replacement])
    for (const text of texts) {
      const isPlain = /^[ -~\n]*$/.test(text)
      for (const cluster of isPlain ? text : [...segmenter.segment(text)].map(({ segment }) => segment)) {
        clusters.add(cluster)
      }
    }
    let missing = [...clusters].filter((cluster) => !invisible.test(cluster))
    let failure: unknown
    for (const face of faces) {
      const wanted = missing.filter((cluster) => isMadeFor(face, cluster))
      if (wanted.length === 0) continue
      try {
        await Promise.all(face.weights.map((weight) => this.open(face, weight)))
      } catch (error) {
        logError(`A document is made without the typeface ${face.family} ${face.part}: `, error)
        failure = error
        continue
      }
      const { font } = this.fontOf(face, false)
      const found = new Set(wanted.filter((cluster) => font.hasGlyphForCodePoint(cluster.codePointAt(0)!)))
      for (const cluster of found) this.faceOfCluster.set(cluster, face)
      missing = missing.filter((cluster) => !found.has(cluster))
    }
    // Without even a basic font, no document can be made.
    if (!this.faceOfCluster.has(replacement)) throw failure
  }

  private async open(face: Face, weight: number): Promise<void> {
    const { family, part } = face
    const bytes = await this.loadFile(fileOf(face, weight))
    this.fonts.set(`${family} ${part} ${weight}`, this.pdf.font(bytes)._font)
  }

  private fontOf({ family, part, weights }: Face, isBold: boolean): EmbeddedFont {
    return this.fonts.get(`${family} ${part} ${isBold ? weights.at(-1) : weights[0]}`)!
  }

  /** The glyphs of a text that has a single direction, in visual order from left to right. */
  shape(text: string, isBold: boolean, isRightToLeft: boolean): GlyphRun[] {
    if (/^[ -~]*$/.test(text) && !isRightToLeft)
      return joinRuns([...text], (sign) => this.glyphOf(sign, isBold))
    const clusters = [...segmenter.segment(text)].map(({ segment }) => segment)
    if (!joiningScripts.test(text)) {
      return joinRuns(isRightToLeft ? clusters.reverse() : clusters, (sign) => this.glyphOf(sign, isBold))
    }
    const runs = splitByFace(clusters, (cluster) => this.faceOfCluster.get(cluster) ?? null)
    const shaped = runs.flatMap(({ face, text }) =>
      face
        ? this.layout(this.fontOf(face, isBold), text, isRightToLeft)
        : this.shape(replacement, isBold, false),
    )
    return isRightToLeft ? shaped.reverse() : shaped
  }

  /** The glyph of a character whose shape does not depend on its neighbours. Cached. Null for invisible characters. */
  private glyphOf(cluster: string, isBold: boolean): GlyphRun | null {
    const known = this.glyphCaches[Number(isBold)]
    const found = known.get(cluster)
    if (found !== undefined) return found
    const face = this.faceOfCluster.get(cluster) ?? this.faceOfCluster.get(replacement)!
    const text = this.faceOfCluster.has(cluster) ? cluster : replacement
    const run = invisible.test(cluster) ? null : this.layout(this.fontOf(face, isBold), text, false)[0]
    known.set(cluster, run)
    return run
  }

  private layout(font: EmbeddedFont, text: string, isRightToLeft: boolean): GlyphRun[] {
    const { glyphs } = font.font.layout(text, undefined, undefined, undefined, isRightToLeft ? 'rtl' : 'ltr')
    let codes = ''
    let width = 0
    for (const glyph of glyphs) {
      const code = font.subset.includeGlyph(glyph.id)
      font.widths[code] ??= (glyph.advanceWidth * 1000) / font.font.unitsPerEm
      font.unicode[code] ??= glyph.codePoints
      codes += code.toString(16).padStart(4, '0')
      width += glyph.advanceWidth / font.font.unitsPerEm
    }
    return [{ font, glyphs: codes, width }]
  }
}

/** Merges neighbouring glyphs of one face into a single run. */
function joinRuns(clusters: readonly string[], glyphOf: (cluster: string) => GlyphRun | null): GlyphRun[] {
  const runs: { font: EmbeddedFont; glyphs: string; width: number }[] = []
  for (const cluster of clusters) {
    const glyph = glyphOf(cluster)
    if (!glyph) continue
    const last = runs.at(-1)
    if (last?.font === glyph.font) {
      last.glyphs += glyph.glyphs
      last.width += glyph.width
    } else {
      runs.push({ ...glyph })
    }
  }
  return runs
}

function splitByFace(clusters: readonly string[], faceOf: (cluster: string) => Face | null) {
  const runs: { face: Face | null; text: string }[] = []
  for (const cluster of clusters) {
    if (invisible.test(cluster)) continue
    const face = faceOf(cluster)
    const last = runs.at(-1)
    if (last?.face === face) last.text += cluster
    else runs.push({ face, text: cluster })
  }
  return runs
}

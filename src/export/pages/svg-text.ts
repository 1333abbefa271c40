/*
 * Writes a page as SVG text. `SvgCanvas` collects finished tags in a list, in the order of the
 * drawing calls, so later shapes lie on top of earlier ones. Its methods build their tags with a
 * few helpers that format numbers, leave out empty attributes and make text fit for XML. The root
 * element stays open until `toString` closes it, and groups have to be closed by the caller.
 */
import { type Argb, blueOf, greenOf, redOf } from '../../basics/argb'
import type { Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'
import type { BeadPaint, PageCanvas, PageText, RuledLine, Transform } from './page-canvas'

/**
 * Rounds to three decimals and drops zeros at the end: 12.5 goes through 12.500 back to 12.5,
 * while 100.000 loses its point but keeps the zeros before it. NaN and infinity become 0, as
 * neither is a number in SVG.
 */
export function formatSvgNumber(x: number): string {
  return Number.isFinite(x) ? x.toFixed(3).replace(/\.?0+$/, '') : '0'
}

/**
 * The keys must match the characters that `escapeXml` searches for. One without an entry here
 * would be written as "undefined".
 */
const entities: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&apos;',
}

/** Escapes a text for XML and removes control characters, which XML does not allow. */
export function escapeXml(text: string): string {
  // Tabs and line breaks are kept, since XML permits them. The markup characters are replaced in a
  // single pass, so the ampersand of a new entity is not escaped again.
  return (
    text
      // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what must go.
      .replace(/[\u0000-\u0008\u000b\u000c\u000e-\u001f\ufffe\uffff]/g, '')
      .replace(/[&<>"']/g, (character) => entities[character])
  )
}

/** Replaces all characters that are not Latin-1, because the font of the SVG has no others. */
function toLatin1Text(text: string): string {
  // The ellipsis must be replaced first, or it would end as a question mark. The `u` flag makes an
  // emoji one character, so it gives one question mark and not two.
  return text.replaceAll('…', '...').replace(/[\u0100-\u{10ffff}]/gu, '?')
}

/** The printed colour of a bead, or a grey of the same brightness when the document has no colour. */
export function svgFillColor(colour: Argb, colorPrint: boolean): string {
  const [red, green, blue] = [redOf(colour), greenOf(colour), blueOf(colour)]
  // Green weighs the most and blue the least. A red of 204 alone gives 0.2126 * 204 = 43.4, which
  // is written as #2b2b2b.
  const grey = clamp(Math.round(0.2126 * red + 0.7152 * green + 0.0722 * blue), 0, 255)
  const channels = colorPrint ? [red, green, blue] : [grey, grey, grey]
  return `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
}

type Attributes = Readonly<Record<string, string | number | null | undefined>>

/**
 * Null and undefined leave an attribute out, which lets callers list optional ones without
 * conditions. The tag is not closed: shapes add "/>", text adds ">" and its content.
 */
const withAttributes = (name: string, attributes: Attributes) =>
  Object.entries(attributes).reduce((tag, [key, value]) => {
    if (value === null || value === undefined) return tag
    return `${tag} ${key}="${typeof value === 'number' ? formatSvgNumber(value) : value}"`
  }, `<${name}`)

const transformText = (transform: Transform) =>
  'shift' in transform
    ? `translate(${transform.shift.map(formatSvgNumber).join(' ')})`
    : `rotate(${[transform.turn, ...(transform.about ?? [])].map(formatSvgNumber).join(' ')})`

/** Draws a page as SVG. */
export class SvgCanvas implements PageCanvas {
  private readonly parts: string[]

  constructor(width: number, height: number) {
    const size = [0, 0, width, height].map(formatSvgNumber).join(' ')
    this.parts = [
      '<?xml version="1.0" encoding="UTF-8" standalone="no"?>',
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${size}">`,
    ]
  }

  /**
   * SVG applies the last transform in the list first. With a shift followed by a turn, the content
   * is turned and then moved.
   */
  beginGroup(...transforms: readonly Transform[]): void {
    this.parts.push(`<g transform="${transforms.map(transformText).join(' ')}">`)
  }

  endGroup(): void {
    this.parts.push('</g>')
  }

  bead(box: Rect, shape: BeadShape, { fill, stroke, strokeWidth }: BeadPaint): void {
    const { left, top, width, height } = box
    // Half of the shorter side rounds the ends completely: a bead of 16 by 20 gets a radius of 8.
    const rounding = shape === 'round' ? Math.min(width, height) / 2 : null
    const rect = { x: left, y: top, width, height, rx: rounding, ry: rounding }
    const paint = { fill: fill ?? 'none', stroke, 'stroke-width': stroke && strokeWidth }
    this.parts.push(`${withAttributes('rect', { ...rect, ...paint })}/>`)
  }

  line({ left, right, y, colour, opacity, width }: RuledLine): void {
    const paint = { stroke: colour, 'stroke-opacity': opacity, 'stroke-width': width }
    this.parts.push(`${withAttributes('line', { x1: left, y1: y, x2: right, y2: y, ...paint })}/>`)
  }

  text({ x, y, size, parts, colour = '#000000', anchor, turn = 0, outlineWidth }: PageText): void {
    // If all parts are bold, the weight goes on the text element. In a mixed text the bold parts
    // get a `tspan` of their own.
    const isBold = parts.every((part) => part.isBold)
    // A turned text rotates about its own anchor point, so x and y mean the same at any angle.
    // Without an outline width both stroke attributes are left out, and the anchor `start` is
    // omitted as it is the default in SVG.
    const tag = withAttributes('text', {
      x,
      y,
      transform: turn === 0 ? null : transformText({ turn, about: [x, y] }),
      'font-family': 'Helvetica',
      'font-weight': isBold ? 'bold' : null,
      'font-size': size,
      fill: colour,
      stroke: outlineWidth && colour,
      'stroke-width': outlineWidth,
      'text-anchor': anchor === 'start' ? null : anchor,
    })
    const words = parts.map((part) => {
      const text = escapeXml(toLatin1Text(part.text))
      return part.isBold && !isBold ? `<tspan font-weight="bold">${text}</tspan>` : text
    })
    this.parts.push(`${tag}>${words.join('')}</text>`)
  }

  /**
   * Leaves the list unchanged, so the text can be asked for more than once.
   */
  toString(): string {
    return `${this.parts.join('')}</svg>`
  }
}

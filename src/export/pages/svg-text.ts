import { type Argb, blueOf, greenOf, redOf } from '../../basics/argb'
import type { Rect } from '../../basics/rect'
import { clamp } from '../../basics/rounding'
import type { BeadShape } from '../../stitch/bead-size/bead-sizes'
import type { BeadPaint, Move, PageInk, PageText, RuledLine } from './page-ink'

export function formatSvgNumber(x: number): string {
  return Number.isFinite(x) ? x.toFixed(3).replace(/\.?0+$/, '') : '0'
}

const entities: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&apos;',
}

/** As it can stand in XML, which has no place at all for control characters. */
export function escapeXml(text: string): string {
  return (
    text
      // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what must go.
      .replace(/[\u0000-\u0008\u000b\u000c\u000e-\u001f\ufffe\uffff]/g, '')
      .replace(/[&<>"']/g, (character) => entities[character])
  )
}

/** Pictures are drawn with a face that has no more letters than these. */
function toLatin1Text(text: string): string {
  return text.replaceAll('…', '...').replace(/[\u0100-\u{10ffff}]/gu, '?')
}

/** The colour of a bead on paper, or as bright a grey where nothing is printed in colour. */
export function svgFillColor(colour: Argb, colorPrint: boolean): string {
  const [red, green, blue] = [redOf(colour), greenOf(colour), blueOf(colour)]
  const grey = clamp(Math.round(0.2126 * red + 0.7152 * green + 0.0722 * blue), 0, 255)
  const channels = colorPrint ? [red, green, blue] : [grey, grey, grey]
  return `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
}

type Attributes = Readonly<Record<string, string | number | null | undefined>>

const withAttributes = (name: string, attributes: Attributes) =>
  Object.entries(attributes).reduce((tag, [key, value]) => {
    if (value === null || value === undefined) return tag
    return `${tag} ${key}="${typeof value === 'number' ? formatSvgNumber(value) : value}"`
  }, `<${name}`)

const moveText = (move: Move) =>
  'shift' in move
    ? `translate(${move.shift.map(formatSvgNumber).join(' ')})`
    : `rotate(${[move.turn, ...(move.about ?? [])].map(formatSvgNumber).join(' ')})`

/** A page as SVG text. */
export class SvgInk implements PageInk {
  private readonly parts: string[]

  constructor(width: number, height: number) {
    const size = [0, 0, width, height].map(formatSvgNumber).join(' ')
    this.parts = [
      '<?xml version="1.0" encoding="UTF-8" standalone="no"?>',
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${size}">`,
    ]
  }

  open(...moves: readonly Move[]): void {
    this.parts.push(`<g transform="${moves.map(moveText).join(' ')}">`)
  }

  close(): void {
    this.parts.push('</g>')
  }

  bead(box: Rect, shape: BeadShape, { fill, stroke, strokeWidth }: BeadPaint): void {
    const { left, top, width, height } = box
    const rounding = shape === 'round' ? Math.min(width, height) / 2 : null
    const rect = { x: left, y: top, width, height, rx: rounding, ry: rounding }
    const paint = { fill: fill ?? 'none', stroke, 'stroke-width': stroke && strokeWidth }
    this.parts.push(`${withAttributes('rect', { ...rect, ...paint })}/>`)
  }

  line({ left, right, y, colour, opacity, width }: RuledLine): void {
    const paint = { stroke: colour, 'stroke-opacity': opacity, 'stroke-width': width }
    this.parts.push(`${withAttributes('line', { x1: left, y1: y, x2: right, y2: y, ...paint })}/>`)
  }

  text({ x, y, size, parts, colour = '#000000', anchor, turn = 0, rim }: PageText): void {
    const isBold = parts.every((part) => part.isBold)
    const tag = withAttributes('text', {
      x,
      y,
      transform: turn === 0 ? null : moveText({ turn, about: [x, y] }),
      'font-family': 'Helvetica',
      'font-weight': isBold ? 'bold' : null,
      'font-size': size,
      fill: colour,
      stroke: rim && colour,
      'stroke-width': rim,
      'text-anchor': anchor === 'start' ? null : anchor,
    })
    const words = parts.map((part) => {
      const text = escapeXml(toLatin1Text(part.text))
      return part.isBold && !isBold ? `<tspan font-weight="bold">${text}</tspan>` : text
    })
    this.parts.push(`${tag}>${words.join('')}</text>`)
  }

  toString(): string {
    return `${this.parts.join('')}</svg>`
  }
}

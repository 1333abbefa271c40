/** The part of the library that this application uses. The version is pinned, because some of it is undocumented. */
declare module 'pdfkit' {
  import type { Font } from 'fontkit'

  export interface EmbeddedFont {
    readonly id: string
    readonly font: Font
    readonly subset: { includeGlyph(id: number): number }
    /** By the number of the glyph in the subset. */
    readonly widths: (number | undefined)[]
    readonly unicode: (readonly number[] | undefined)[]
    ref(): object
  }

  export interface Outline {
    addItem(title: string): Outline
  }

  export default class PDFDocument {
    constructor(options: {
      readonly autoFirstPage: boolean
      /** Null prevents the library from loading its default font. */
      readonly font: null
      readonly size: readonly [number, number]
      readonly margin: number
      readonly lang: string
      readonly displayTitle: boolean
      readonly pdfVersion: string
      readonly info: Readonly<Record<string, string | Date>>
    })
    readonly page: { readonly fonts: Record<string, object> }
    readonly outline: Outline
    readonly _font: EmbeddedFont
    font(source: Uint8Array): this
    addPage(): this
    addContent(operators: string): this
    strokeOpacity(opacity: number): this
    image(
      source: Uint8Array,
      x: number,
      y: number,
      size: { readonly width: number; readonly height: number },
    ): this
    end(): void
  }
}

declare module 'pdfkit/output' {
  import type PDFDocument from 'pdfkit'

  export function toBytes(document: PDFDocument): Promise<Uint8Array<ArrayBuffer>>
}

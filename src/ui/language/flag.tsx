/*
 * Draws a small flag for each language from plain svg shapes. The helpers `rows`, `columns` and
 * `stripes` turn lists of colours into rectangles, and `drawings` combines them with further
 * shapes, where later ones cover earlier ones. `Flag` only picks a drawing and puts it in a frame.
 */
import type { ReactNode } from 'react'
import type { LanguageCode } from './language'

/**
 * Units of the viewBox as well as pixels. Many shapes below have fixed coordinates for 36 by 24,
 * so changing the size here alone would misplace them.
 */
const width = 36
const height = 24

/**
 * Equal stripes from top to bottom: three colours are 8 high each and start at 0, 8 and 16. The
 * extra 0.1 lets neighbours overlap, so no thin gap shows between them. Repeating a colour makes a
 * wider stripe.
 */
const rows = (...colours: string[]) =>
  colours.map((colour, row) => (
    <rect
      key={row}
      y={(row * height) / colours.length}
      width={width}
      height={height / colours.length + 0.1}
      fill={colour}
    />
  ))

const columns = (...colours: string[]) =>
  colours.map((colour, column) => (
    <rect
      key={column}
      x={(column * width) / colours.length}
      width={width / colours.length + 0.1}
      height={height}
      fill={colour}
    />
  ))

/**
 * Counted from one: the first stripe gets `odd`, and with an odd count so does the last.
 */
const stripes = (count: number, odd: string, even: string) =>
  rows(...Array.from({ length: count }, (_, row) => (row % 2 === 0 ? odd : even)))

/**
 * Typed by language code, so a new language does not compile until it has a drawing. The elements
 * are created once and reused by every `Flag`.
 */
const drawings: Readonly<Record<LanguageCode, ReactNode>> = {
  en: (
    <>
      {stripes(13, '#b22234', '#fff')}
      <rect width={16} height={(height * 7) / 13} fill="#3c3b6e" />
      {[2.2, 5.1, 8, 10.9].flatMap((y, row) =>
        [2, 5, 8, 11, 14]
          .slice(row % 2)
          .map((x) => <circle key={`${x} ${y}`} cx={x - (row % 2) * 1.5} cy={y} r={0.7} fill="#fff" />),
      )}
    </>
  ),
  ru: rows('#fff', '#0039a6', '#d52b1e'),
  fr: columns('#002395', '#fff', '#ed2939'),
  es: (
    <>
      {rows('#c60b1e', '#ffc400', '#ffc400', '#c60b1e')}
      <path d="M8 9h5v4a2.5 2.5 0 0 1-5 0z" fill="#ad1519" />
      <path d="M8 8l1-1.6h3L13 8z" fill="#c60b1e" />
    </>
  ),
  el: (
    <>
      {stripes(9, '#0d5eaf', '#fff')}
      <rect width={(height * 5) / 9} height={(height * 5) / 9} fill="#0d5eaf" />
      <path d="M0 6.67h13.33M6.67 0v13.33" stroke="#fff" strokeWidth={height / 9} />
    </>
  ),
  de: rows('#000', '#dd0000', '#ffce00'),
  ro: columns('#002b7f', '#fcd116', '#ce1126'),
  tr: (
    <>
      {rows('#e30a17')}
      <circle cx={13} cy={12} r={6} fill="#fff" />
      <circle cx={14.5} cy={12} r={4.8} fill="#e30a17" />
      <path
        d="M18.2 12l4.1-1.3-2.5 3.4V9.9l2.5 3.4z"
        fill="#fff"
        stroke="#fff"
        strokeWidth={0.4}
        strokeLinejoin="round"
      />
    </>
  ),
  fa: (
    <>
      {rows('#239f40', '#fff', '#da0000')}
      <path
        d="M18 8.9v6.2M16.6 9.4c-1.7 1.6-1.7 3.8.6 5.2M19.4 9.4c1.7 1.6 1.7 3.8-.6 5.2"
        fill="none"
        stroke="#da0000"
        strokeWidth={0.9}
        strokeLinecap="round"
      />
    </>
  ),
  pt: (
    <>
      {rows('#da291c')}
      <rect width={14.4} height={height} fill="#046a38" />
      <circle cx={14.4} cy={12} r={4.6} fill="#ffe900" />
      <path d="M12 9.4h4.8v3a2.4 2.4 0 0 1-4.8 0z" fill="#fff" stroke="#da291c" strokeWidth={1.1} />
    </>
  ),
}

/** The flag of a language as an svg, which looks the same on every device. */
export function Flag({ code }: { code: LanguageCode }) {
  // Hidden from assistive technology, so the language must also be named in text beside it.
  return (
    <svg
      aria-hidden="true"
      viewBox={`0 0 ${width} ${height}`}
      width={width}
      height={height}
      style={{ borderRadius: 4, boxShadow: '0 0 0 1px rgb(0 0 0 / 0.12)' }}
    >
      {drawings[code]}
    </svg>
  )
}

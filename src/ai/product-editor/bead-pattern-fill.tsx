import { useId } from 'react'

/** One repeat of the bead pattern in the drawings. Each letter is a colour. */
const rows = ['nnngnnnt', 'nngtgnnn', 'ngtwtgnn', 'gtwcwtgn', 'ngtwtgnn', 'nngtgnnn', 'nnngnnnt', 'tnnnnntc']
const colours: Readonly<Record<string, string>> = {
  n: '#2c3c8f',
  g: '#e0a83a',
  t: '#2f9e8f',
  w: '#f3e9d8',
  c: '#d9577a',
}

const beadSize = 2
const outlines = Object.keys(colours).map((letter) => ({
  colour: colours[letter],
  path: rows
    .flatMap((row, y) =>
      [...row].map((bead, x) =>
        bead === letter ? `M${x * beadSize + 0.1} ${y * beadSize + 0.1}h1.8v1.8h-1.8z` : '',
      ),
    )
    .join(''),
}))

/** An SVG fill that looks like beadwork. Put `pattern` into the drawing's `<defs>` and use `fill` on its shapes. */
export function useBeadPatternFill() {
  const id = useId()
  const size = rows.length * beadSize
  return {
    fill: `url(#${id})`,
    pattern: (
      <pattern id={id} width={size} height={size} patternUnits="userSpaceOnUse" x={37} y={2}>
        <rect width={size} height={size} fill="#1b2350" />
        {outlines.map(({ colour, path }) => (
          <path key={colour} d={path} fill={colour} />
        ))}
      </pattern>
    ),
  }
}

/*
 * Draws a small beaded piece together with the hardware that holds it. The hardware comes from a
 * table of SVG fragments and the piece from one of two outlines, all in the same coordinates, so
 * the ends of one must meet the edges of the other.
 */
import type { ReactNode } from 'react'
import { useBeadPatternFill } from './bead-pattern-fill'
import type { AiHardware } from './product-choices'

const metal = { fill: 'none', stroke: '#c79232', strokeLinecap: 'round' } as const
/**
 * Two curves that mirror each other about x = 60: the left one runs from 4 to 42, the right one
 * from 116 to 78.
 */
const chain = 'M4 -4C10 40 26 66 42 72M116 -4C110 40 94 66 78 72'

/**
 * Attributes after the metal spread override it. In the beaded chain a dash of 0 with round caps
 * becomes a dot, repeated every 11 units; the second colour is shifted by 5.5 and so falls midway
 * between the first dots.
 */
const hardware: Record<Exclude<AiHardware, 'none'>, ReactNode> = {
  earringHook: <path d="M60 46V30C60 12 82 10 82 26V36" {...metal} strokeWidth="2.6" />,
  earringStud: (
    <>
      <path d="M60 46V40" {...metal} strokeWidth="2.4" />
      <circle cx="60" cy="32" r="8.5" fill="#d7a441" />
      <circle cx="57" cy="29" r="2.8" fill="#fbe7b2" />
    </>
  ),
  earringHoop: <circle cx="60" cy="26" r="20" {...metal} strokeWidth="2.8" />,
  necklaceDelicateChain: <path d={chain} {...metal} strokeWidth="1.3" />,
  necklaceCableChain: (
    <>
      <path d={chain} {...metal} strokeWidth="6" strokeDasharray="3.4 7.6" />
      <path d={chain} {...metal} stroke="#f6ead9" strokeWidth="2.4" strokeDasharray="3.4 7.6" />
      <path d={chain} {...metal} strokeWidth="1.6" strokeDasharray="3 8" strokeDashoffset="-5.5" />
    </>
  ),
  necklaceBeadedChain: (
    <>
      <path d={chain} {...metal} stroke="#2c3c8f" strokeWidth="5" strokeDasharray="0 11" />
      <path
        d={chain}
        {...metal}
        stroke="#2f9e8f"
        strokeWidth="5"
        strokeDasharray="0 11"
        strokeDashoffset="-5.5"
      />
    </>
  ),
}

/** Draws hardware with a piece: above an earring, or at both ends of a necklace. */
export function HardwareDrawing({ kind }: { readonly kind: Exclude<AiHardware, 'none'> }) {
  const beadwork = useBeadPatternFill()
  // Earring hardware ends at y = 46, the top edge of the hexagon (the hoop: 26 + 20 = 46). A
  // necklace piece is drawn last and covers the chain ends at x = 42 and 78.
  const piece = kind.startsWith('earring')
    ? 'M49 46H71V82L60 94L49 82Z'
    : 'M40 66Q60 74 80 66V80Q60 90 40 80Z'
  return (
    <svg viewBox="-18 -6 156 130" preserveAspectRatio="xMidYMid slice" aria-hidden="true">
      <defs>{beadwork.pattern}</defs>
      <rect x="-60" y="-60" width="240" height="220" fill="#f6ead9" />
      {hardware[kind]}
      <path d={piece} fill={beadwork.fill} stroke="#1b2350" strokeWidth="0.8" />
    </svg>
  )
}

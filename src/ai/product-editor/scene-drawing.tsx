/*
 * Draws the small pictures for the scene choice as SVG. A table holds the wall colours, lights and
 * sleeve of the worn scenes, and the boutique has its own entry without a sleeve. `SceneDrawing`
 * paints from back to front: wall, lights, arm or velvet roll, sleeve, then the bracelet. The
 * shapes share one coordinate space of 90 by 160 units, so moving the wrist means moving the
 * bracelet, the cuff and the roll with it.
 */
import { type ReactNode, useId } from 'react'
import { useBeadPatternFill } from './bead-pattern-fill'
import type { AiSceneStyle } from './product-choices'

/**
 * Position and radius are in the units of the drawing. The position also serves as the React key,
 * so two lights of one scene must not share a centre.
 */
type Light = readonly [x: number, y: number, radius: number, colour: string]

interface Scene {
  /**
   * The two ends of a vertical gradient that fills the background.
   */
  readonly wall: readonly [above: string, below: string]
  /** Blurred lights behind the arm. */
  readonly lights?: readonly Light[]
  /**
   * Drawn over the arm. Without it, the shading in the shape of `cuff` is left out as well.
   */
  readonly sleeve?: ReactNode
}

/** The outline of a sleeve that ends above the wrist. */
const cuff = 'M24 -2H66L63 50Q45 57 27 50Z'

/**
 * Twelve rows of seven, computed once when the module loads. Odd rows move right by 3, half the
 * spacing of 6, so the dots interlock. Number 8 is in row 1 at x 27 + 6 + 3 = 36 and y 1 + 4.4 =
 * 5.4.
 */
const sequins = Array.from({ length: 84 }, (_, number) => {
  const row = Math.floor(number / 7)
  // A fixed formula instead of chance keeps the sleeve the same on each render. A step to the
  // right adds 7, which is 3 modulo 4, so neighbours in a row never share a colour. Number 8 gives
  // 56 + 3 = 59, remainder 3, the last colour.
  const colour = ['#f5d77a', '#c06ad6', '#f4f0ff', '#7a4fd0'][(number * 7 + row * 3) % 4]
  return { x: 27 + (number % 7) * 6 + (row % 2) * 3, y: 1 + row * 4.4, colour }
})

/**
 * With `Exclude`, the compiler demands an entry for each worn scene, so a new scene style cannot
 * be added without its colours.
 */
const scenes: Record<Exclude<AiSceneStyle, 'productShowcaseBoutique'>, Scene> = {
  productShowcaseModel: { wall: ['#efe6dd', '#cdbfb3'] },
  lifestyleCasual: {
    wall: ['#cfe3c6', '#86ad80'],
    lights: [
      [12, 30, 12, '#f4f7d8'],
      [80, 62, 15, '#e6f2cf'],
      [10, 118, 14, '#b6d3a2'],
      [78, 136, 11, '#dcecc5'],
    ],
    sleeve: (
      <>
        <path d={cuff} fill="#4c79ad" />
        <path d="M26.3 36Q45 43 63.7 36L63 50Q45 57 27 50Z" fill="#7ba3ce" />
        <path
          d="M27 39.5Q45 46 63 39.5M27.5 47.5Q45 54 62.5 47.5M45 -2V38"
          fill="none"
          stroke="#f0c98a"
          strokeWidth="0.8"
          strokeDasharray="2 1.4"
        />
        <circle cx="57" cy="45" r="1.8" fill="#d9a55b" />
      </>
    ),
  },
  lifestyleElegant: {
    wall: ['#e3e4e8', '#a9adb8'],
    sleeve: (
      <>
        <path d="M27 40H63L62 56Q45 62 28 56Z" fill="#fff" />
        <path d="M28 55Q45 61 62 55" fill="none" stroke="#c8cbd4" strokeWidth="0.8" />
        <path d={cuff} fill="#1f2a48" />
        <path d="M52 -2L51 52" stroke="#33406a" strokeWidth="1" />
        <g fill="#e2b04a">
          <circle cx="57.5" cy="46" r="1.9" />
          <circle cx="58" cy="39.5" r="1.9" />
          <circle cx="58.5" cy="33" r="1.9" />
        </g>
      </>
    ),
  },
  wedding: {
    wall: ['#fdf1f0', '#eccfd0'],
    lights: [
      [14, 40, 13, '#fff'],
      [78, 100, 15, '#fff8f4'],
      [12, 130, 10, '#fff'],
    ],
    sleeve: (
      <>
        <path d={cuff} fill="#fff" fillOpacity="0.86" />
        <g fill="none" stroke="#dcc3c0" strokeWidth="0.7">
          {[5, 18, 31, 44].flatMap((y) =>
            [32, 41, 50, 59].map((x) => (
              <path
                key={`${x} ${y}`}
                d={`M${x} ${y - 4}q3.5 4 0 8q-3.5-4 0-8M${x - 4} ${y}q4-3.5 8 0q-4 3.5-8 0`}
              />
            )),
          )}
        </g>
        {[28.5, 34, 39.5, 45, 50.5, 56, 61.5].map((x) => (
          <circle
            key={x}
            cx={x}
            cy={53 - Math.abs(x - 45) * 0.16}
            r="3.2"
            fill="#fff"
            stroke="#e3cdca"
            strokeWidth="0.6"
          />
        ))}
      </>
    ),
  },
  party: {
    wall: ['#3a1450', '#7d2468'],
    lights: [
      [12, 24, 9, '#ff9d5c'],
      [80, 40, 12, '#d658c8'],
      [10, 84, 13, '#8a5cff'],
      [80, 108, 9, '#ffcf6b'],
      [16, 140, 10, '#ff6fa5'],
    ],
    sleeve: (
      <>
        <path d={cuff} fill="#23123a" />
        {sequins.map(({ x, y, colour }) => (
          <circle key={`${x} ${y}`} cx={x} cy={y} r="1.7" fill={colour} />
        ))}
      </>
    ),
  },
}

const boutique: Scene = {
  wall: ['#4d3424', '#241710'],
  lights: [
    [14, 26, 10, '#f0b45e'],
    [76, 20, 13, '#d98e3e'],
    [82, 74, 9, '#f3c87f'],
    [10, 92, 8, '#c67c35'],
  ],
}

/** Draws the same bracelet in one of six scenes. The arm has the colour of the CSS variable `--skin`. */
export function SceneDrawing({ scene }: { readonly scene: AiSceneStyle }) {
  // SVG ids count for the whole page, and several drawings can be shown at once. Without this
  // prefix, `url(#...)` could pick the gradient of another drawing.
  const id = useId()
  // Gives two parts that belong together: `pattern` has to be placed in `defs` so that `fill` can
  // refer to it.
  const beadwork = useBeadPatternFill()
  // Also narrows the type: where it is true, TypeScript knows that `scene` is a key of `scenes`.
  const isWorn = scene !== 'productShowcaseBoutique'
  const { wall, lights = [], sleeve } = isWorn ? scenes[scene] : boutique
  // The view box shows x from 8 to 82 and y from 14 to 146, and `slice` crops further to fill the
  // space, so shapes may run past the edge. The `round` gradient is dark at both sides and lighter
  // between them. It stretches to the bounds of each shape it fills, which lets one gradient make
  // the arm, the sleeve, the bracelet and the roll look rounded. The bracelet outline is therefore
  // painted twice, first with beads and then with shading.
  return (
    <svg viewBox="8 14 74 132" preserveAspectRatio="xMidYMid slice" aria-hidden="true">
      <defs>
        <linearGradient id={`${id}wall`} x2="0" y2="1">
          <stop stopColor={wall[0]} />
          <stop offset="1" stopColor={wall[1]} />
        </linearGradient>
        <linearGradient id={`${id}round`}>
          <stop stopColor="#000" stopOpacity="0.34" />
          <stop offset="0.3" stopColor="#fff" stopOpacity="0.16" />
          <stop offset="0.6" stopColor="#000" stopOpacity="0" />
          <stop offset="1" stopColor="#000" stopOpacity="0.36" />
        </linearGradient>
        {beadwork.pattern}
      </defs>
      <rect width="90" height="160" fill={`url(#${id}wall)`} />
      {lights.map(([x, y, radius, colour]) => (
        <circle key={`${x} ${y}`} cx={x} cy={y} r={radius} fill={colour} opacity="0.5" />
      ))}
      {isWorn ? <Arm shade={`url(#${id}round)`} /> : <VelvetRoll shade={`url(#${id}round)`} />}
      {sleeve}
      {sleeve && <path d={cuff} fill={`url(#${id}round)`} opacity="0.6" />}
      <path d="M30.5 69Q45 74.5 59.5 69L59 88Q45 93.5 31 88Z" fill={beadwork.fill} />
      <path d="M30.5 69Q45 74.5 59.5 69L59 88Q45 93.5 31 88Z" fill={`url(#${id}round)`} />
      <path d="M30.5 69Q45 74.5 59.5 69M31 88Q45 93.5 59 88" fill="none" stroke="#e8b64c" strokeWidth="1.6" />
    </svg>
  )
}

/**
 * Reaches down to y 92 while the palm starts at 88. The overlap avoids a gap at the wrist, and the
 * bracelet covers most of it.
 */
const forearm = 'M28 -2H62C62 35 59 60 58 92L32 92C31 60 28 35 28 -2Z'
const palm = 'M32 88H58C61 97 61.5 107 60 119H32C29 108 29.5 97 32 88Z'
/**
 * Four open lines that get their thickness from the stroke. They stand about 6.9 apart and are
 * drawn 6.9 wide, so they just touch; the thin dark lines in `Arm` set them apart.
 */
const fingers = 'M35.5 116L36 141M42.3 117L42.6 148M49.2 117L49.2 146M56 116L55.6 137'
const thumb = 'M34 98C29 104 26 112 25.5 122'

/**
 * The group sets the skin colour as stroke for the thumb and fingers, so the filled shapes have to
 * switch the stroke off or they would grow wider. The thumb comes before the palm, which hides its
 * base. The shading is laid over the forearm alone.
 */
function Arm({ shade }: { readonly shade: string }) {
  return (
    <g strokeLinecap="round" fill="none" stroke="var(--skin)">
      <path d={forearm} fill="var(--skin)" stroke="none" />
      <path d={thumb} strokeWidth="8" />
      <path d={palm} fill="var(--skin)" stroke="none" />
      <path d={fingers} strokeWidth="6.9" />
      <path
        d="M38.9 119V140M45.8 119V143M52.6 119V138M33.5 103C31.5 107 30.5 111 30 116"
        stroke="#3c1d10"
        strokeOpacity="0.32"
        strokeWidth="0.8"
      />
      <path d={forearm} fill={shade} stroke="none" opacity="0.55" />
    </g>
  )
}

/**
 * Takes the place of the arm when nobody wears the piece. The roll spans x 31 to 59, nearly the
 * width of the bracelet, so the same bracelet outline fits both. The stand is painted first
 * because the roll reaches 2 units into it, and the ellipse comes last to close the top.
 */
function VelvetRoll({ shade }: { readonly shade: string }) {
  const roll = 'M31 34Q45 26 59 34V128H31Z'
  return (
    <>
      <rect x="14" y="126" width="62" height="9" rx="3" fill="#c98d4b" />
      <rect x="14" y="131" width="62" height="4" rx="2" fill="#8f5b29" />
      <path d={roll} fill="#1f7a70" />
      <path d={roll} fill={shade} />
      <ellipse cx="45" cy="34" rx="14" ry="4.6" fill="#35998d" />
    </>
  )
}

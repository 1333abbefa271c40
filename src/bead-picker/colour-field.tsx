/*
 * Renders the controls for choosing a colour by eye: a field for saturation and brightness, a
 * slider with a coloured track, and a readout in three notations. The field component owns one HSV
 * value; the square and the slider each send back only the parts they change, which are merged
 * into that value and passed to the parent as ARGB. The drawn position, the hue behind the square
 * and the numbers all derive from the same state, so they move together on the next render. The
 * slider keeps no state of its own and can serve other ranges.
 */
import { Box } from '@mui/material'
import { type KeyboardEvent, type PointerEvent, useState } from 'react'
import { type Argb, blueOf, cssColour, greenOf, redOf } from '../basics/argb'
import { colourFromHsv, type Hsv, hslOf, hsvOf } from '../colour/colour-spaces'
import { translateKey } from '../ui/language/language'

interface ColourSliderProps {
  readonly label: string
  readonly value: number
  readonly max: number
  /** The colours along the track, from the lowest value to the highest. */
  readonly track: readonly string[]
  readonly onChanged: (value: number) => void
}

/** A slider whose track shows the colours to choose from. */
export function ColourSlider({ label, value, max, track, onChanged }: ColourSliderProps) {
  // The step divides any range into 360 positions: 1 for a hue up to 360, about 0.0028 for a
  // fraction up to 1. The fixed left-to-right direction keeps the lowest value at the left, where
  // the gradient starts, even on a right-to-left page.
  return (
    <Box
      component="input"
      type="range"
      dir="ltr"
      aria-label={label}
      min={0}
      max={max}
      step={max / 360}
      value={value}
      onChange={(event) => onChanged(Number(event.target.value))}
      sx={(theme) => {
        // Shared by two separate selectors below, because a browser drops a whole rule when its
        // selector list holds a pseudo-element it doesn't know.
        const thumb = {
          boxSizing: 'border-box',
          width: 28,
          height: 28,
          border: '4px solid #fff',
          borderRadius: '50%',
          background: 'transparent',
          boxShadow: '0 0 0 1px rgb(0 0 0 / 0.3), 0 1px 4px rgb(0 0 0 / 0.5)',
        }
        return {
          appearance: 'none',
          width: '100%',
          height: 28,
          margin: 0,
          borderRadius: '14px',
          boxShadow: 'inset 0 0 0 1px rgb(128 128 128 / 0.4)',
          cursor: 'pointer',
          touchAction: 'pan-y',
          '&::-webkit-slider-thumb': { appearance: 'none', ...thumb },
          '&::-moz-range-thumb': thumb,
          '&:focus-visible': { outline: `2px solid ${theme.palette.primary.main}`, outlineOffset: '2px' },
        }
      }}
      style={{ background: `linear-gradient(to right, ${track.join(', ')})` }}
    />
  )
}

/**
 * Red stands at both ends because 0 and 360 are the same hue. Stops 60 degrees apart suffice, as
 * only one RGB channel changes between neighbours: from 60 to 120, only red falls.
 */
export const hueTrack = [0, 60, 120, 180, 240, 300, 360].map((hue) => `hsl(${hue} 100% 50%)`)

interface ColourFieldProps {
  /**
   * Read on the first render only; a later change of this prop does not move the picker.
   */
  readonly start: Argb
  readonly onChanged: (colour: Argb) => void
}

/** Picks any colour: saturation and brightness on a field, the hue on a slider. Also shows the values as numbers. */
export function ColourField({ start, onChanged }: ColourFieldProps) {
  // Stored as HSV, because a grey colour would lose the hue that the user has chosen.
  const [hsv, setHsv] = useState(() => hsvOf(start))
  const change = (part: Partial<Hsv>) => {
    // Computed once for both uses, since `hsv` keeps its old value until the next render.
    const next = { ...hsv, ...part }
    setHsv(next)
    onChanged(colourFromHsv(next))
  }
  return (
    <Box sx={{ display: 'grid', gap: 1.5, width: '100%', maxWidth: 420, marginInline: 'auto' }}>
      <SaturationAndValue hsv={hsv} onChanged={change} />
      <ColourSlider
        label="Hue"
        value={hsv.hue}
        max={360}
        track={hueTrack}
        onChanged={(hue) => change({ hue })}
      />
      <ColourNumbers colour={colourFromHsv(hsv)} hsv={hsv} />
    </Box>
  )
}

/**
 * Saturation grows to the right and brightness upwards. It holds no state: a press, a drag or an
 * arrow key reports a partial HSV value, and the marker moves when the new `hsv` comes back.
 */
function SaturationAndValue({ hsv, onChanged }: { hsv: Hsv; onChanged: (part: Partial<Hsv>) => void }) {
  const { hue, saturation, value } = hsv
  const clampFraction = (part: number) => Math.min(Math.max(part, 0), 1)
  const follow = (event: PointerEvent<HTMLElement>) => {
    // Moves count only between press and release, while the element holds the pointer; plain
    // hovering is ignored.
    if (!event.currentTarget.hasPointerCapture(event.pointerId)) return
    const box = event.currentTarget.getBoundingClientRect()
    // Screen y grows downwards, so the height is inverted. In a 400 by 200 box, a pointer 100 from
    // the left and 50 from the top gives saturation 0.25 and value 0.75. Captured drags may leave
    // the box, hence the clamping.
    onChanged({
      saturation: clampFraction((event.clientX - box.left) / box.width),
      value: clampFraction(1 - (event.clientY - box.top) / box.height),
    })
  }
  // Each press moves by two percent and stops at the edge: from 0.99, ArrowRight gives 1.
  const steps: Readonly<Record<string, Partial<Hsv>>> = {
    ArrowLeft: { saturation: clampFraction(saturation - 0.02) },
    ArrowRight: { saturation: clampFraction(saturation + 0.02) },
    ArrowDown: { value: clampFraction(value - 0.02) },
    ArrowUp: { value: clampFraction(value + 0.02) },
  }
  const onKeyDown = (event: KeyboardEvent) => {
    if (!(event.key in steps)) return
    // Keeps the arrows from scrolling the page. Other keys have already returned, so Tab still
    // leaves the field.
    event.preventDefault()
    onChanged(steps[event.key])
  }
  // A slider role carries one number, so saturation becomes the current value and the spoken text
  // gives both.
  const [saturationPercent, valuePercent] = [saturation, value].map((part) => Math.round(part * 100))
  return (
    <Box
      dir="ltr"
      role="slider"
      tabIndex={0}
      aria-label={translateKey('picker.saturation_and_brightness')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={saturationPercent}
      aria-valuetext={`${saturationPercent} %, ${valuePercent} %`}
      onPointerDown={(event) => {
        // Must precede `follow`, which ignores a pointer that is not captured; otherwise a press
        // without movement would pick nothing.
        event.currentTarget.setPointerCapture(event.pointerId)
        follow(event)
      }}
      onPointerMove={follow}
      onKeyDown={onKeyDown}
      sx={(theme) => ({
        position: 'relative',
        height: 'clamp(140px, 32dvh, 320px)',
        borderRadius: '12px',
        cursor: 'crosshair',
        touchAction: 'none',
        '&:focus-visible': { outline: `2px solid ${theme.palette.primary.main}`, outlineOffset: '2px' },
      })}
      style={{
        background: `linear-gradient(to top, #000, transparent), linear-gradient(to right, #fff, transparent), hsl(${hue} 100% 50%)`,
      }}
    >
      <Box
        sx={{
          position: 'absolute',
          width: 24,
          height: 24,
          margin: '-12px',
          border: '3px solid #fff',
          borderRadius: '50%',
          boxShadow: '0 0 0 1px rgb(0 0 0 / 0.3), 0 1px 4px rgb(0 0 0 / 0.5)',
          pointerEvents: 'none',
        }}
        style={{
          left: `${saturation * 100}%`,
          top: `${(1 - value) * 100}%`,
          background: cssColour(colourFromHsv(hsv)),
        }}
      />
    </Box>
  )
}

function ColourNumbers({ colour, hsv }: { readonly colour: Argb; readonly hsv: Hsv }) {
  // Only saturation and lightness are taken from this. The hue comes from `hsv`, because HSV and
  // HSL share it and a grey ARGB colour no longer contains it.
  const hsl = hslOf(colour)
  const percent = (part: number) => `${Math.round(part * 100)} %`
  const degrees = `${Math.round(hsv.hue)}°`
  const readouts = {
    RGB: [redOf(colour), greenOf(colour), blueOf(colour)],
    HSV: [degrees, percent(hsv.saturation), percent(hsv.value)],
    HSL: [degrees, percent(hsl.saturation), percent(hsl.lightness)],
  }
  return (
    <Box
      component="dl"
      dir="ltr"
      sx={{
        display: 'grid',
        gridTemplateColumns: 'repeat(3, auto)',
        justifyContent: 'space-between',
        margin: 0,
        fontSize: 12,
        fontVariantNumeric: 'tabular-nums',
        '& dt': { color: 'text.secondary', fontWeight: 700 },
        '& dd': { margin: 0 },
      }}
    >
      {Object.entries(readouts).map(([name, numbers]) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd>{numbers.join(', ')}</dd>
        </div>
      ))}
    </Box>
  )
}

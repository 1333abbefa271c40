/*
 * Wraps `Wheel` in two ready-made looks, a tall vertical one for amounts and a low horizontal
 * strip for counts and choices. Neither picker stores the value: a turn goes out through
 * `onChanged`, and the owner's answer comes back as `value`. Each picker supplies the texts, the
 * drawing of an item and the box that `Wheel` fills, since the wheel is positioned absolutely. The
 * vertical picker also reports a corrected value when its owner passes one outside the range.
 */
import { Box, Typography } from '@mui/material'
import { alpha, type Theme } from '@mui/material/styles'
import { type ReactNode, useEffect, useEffectEvent } from 'react'
import { Wheel } from './wheel'
import { type WheelRange, wheelItemCount, wheelItemOf, wheelValueText } from './wheel-values'

/**
 * The range, `value` and `onChanged` stay together in the rest object `wheel` and are spread onto
 * `Wheel`, so a property added here reaches it unless a picker takes it out first.
 */
interface WheelPickerProps extends WheelRange {
  readonly value: number
  /** Called for each value that the user turns to the centre. */
  readonly onChanged: (value: number) => void
  /** Shown above the wheel. */
  readonly caption?: string
  /** The accessible name, when there is no caption. */
  readonly label?: string
}

interface ValueWheelPickerProps extends WheelPickerProps {
  /**
   * Also serves as the accessible name when there is neither a label nor a caption.
   */
  readonly unit?: string
  /**
   * Takes precedence over `decimals`.
   */
  readonly showAsInteger?: boolean
  readonly decimals?: number
  readonly height?: number
  /** Texts that replace some of the values. */
  readonly valueLabels?: ReadonlyMap<number, string>
}

/** A vertical wheel for an amount with its unit. */
export function ValueWheelPicker({
  unit,
  showAsInteger = false,
  decimals = 1,
  height = 150,
  valueLabels,
  caption,
  label = caption ?? unit ?? '',
  ...wheel
}: ValueWheelPickerProps) {
  // A replacement text wins and is shown without the unit. The lookup needs the exact number,
  // which works for steps such as 0.1 because wheel values are rounded to nine decimals.
  const textOf = (value: number) =>
    valueLabels?.get(value) ?? wheelValueText(value, showAsInteger ? 0 : decimals, unit)
  const { min, max, value } = wheel
  // An effect event reads the current `onChanged`, so an owner that passes a new function on each
  // render does not trigger the effect again.
  const reportPossible = useEffectEvent(() => {
    // With a range of 1 to 10, a value of 12 gives 10. Only the ends are checked here, not whether
    // the value lies on a step.
    const possible = Math.min(Math.max(value, min), max)
    // Without this comparison an owner would be called for values that are already in range.
    if (possible !== value) wheel.onChanged(possible)
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: an owner may set a value that does not exist.
  useEffect(reportPossible, [min, max, value])

  // The highlighted band and `itemExtent` are both 40 and must change together. At the default
  // height of 150 the band lies from 55 to 95, exactly around the centred item.
  return (
    <Captioned caption={caption} size={12}>
      <Box sx={{ position: 'relative', width: '100%', minWidth: 72, height }}>
        <Box
          sx={{
            position: 'absolute',
            insetInline: 0,
            top: height / 2 - 20,
            height: 40,
            borderRadius: '8px',
            // `alpha` needs a real colour, so the theme is read in a callback instead of using a
            // name such as `primary.main`.
            borderBlock: (theme) => `1px solid ${alpha(theme.palette.primary.main, 0.5)}`,
            background: (theme) => alpha(theme.palette.primary.main, 0.1),
          }}
        />
        <Wheel
          {...wheel}
          label={label}
          axis="vertical"
          itemExtent={40}
          length={height}
          diameterRatio={1.5}
          perspective={0.003}
          followSeconds={0}
          textOf={textOf}
          drawItem={(item) => <span style={{ fontSize: 18, fontWeight: 700 }}>{textOf(item)}</span>}
        />
      </Box>
    </Captioned>
  )
}

interface HorizontalWheelPickerProps extends WheelPickerProps {
  readonly showAsInteger?: boolean
  /** The height of the strip. */
  readonly thickness?: number
  /** The width of one value, and the number of visible values. */
  readonly itemExtent?: number
  /**
   * Below 2 the neighbours are out of sight, and arrows beside the strip take their place.
   */
  readonly visibleItems?: number
  /** Texts that replace some of the values. */
  readonly valueLabels?: ReadonlyMap<number, string>
  /**
   * Replaces only the drawing. Assistive technology still gets the text from `valueLabels` or the
   * number.
   */
  readonly itemBuilder?: (value: number, selected: boolean) => ReactNode
}

/** A horizontal wheel for counts and for a few named choices. */
export function HorizontalWheelPicker({
  caption,
  label = caption ?? '',
  showAsInteger = false,
  thickness = 32,
  itemExtent = 38,
  visibleItems = 3,
  valueLabels,
  itemBuilder,
  ...wheel
}: HorizontalWheelPickerProps) {
  // Three items of 38 make a window of 114 pixels.
  const length = itemExtent * visibleItems
  // Taken from the owner's value, so the arrows change when the owner accepts a value. The index
  // is clamped, so a value outside the range counts as the first or last item.
  const item = wheelItemOf(wheel, wheel.value)
  const textOf = (value: number) => valueLabels?.get(value) ?? value.toFixed(showAsInteger ? 0 : 1)
  return (
    <Captioned caption={caption} size={12}>
      <Box sx={(theme) => ({ ...strip(theme), width: length, height: thickness })}>
        <Box sx={(theme) => ({ ...band(theme), width: itemExtent, height: thickness - 4 })} />
        {visibleItems < 2 && item > 0 && <MoreMark side="start" />}
        {visibleItems < 2 && item < wheelItemCount(wheel) - 1 && <MoreMark side="end" />}
        <Wheel
          {...wheel}
          label={label}
          axis="horizontal"
          itemExtent={itemExtent}
          length={length}
          diameterRatio={1.5}
          perspective={0.003}
          followSeconds={0.15}
          textOf={textOf}
          drawItem={
            itemBuilder ??
            ((item, selected) => <WheelText text={textOf(item)} selected={selected} restSize={12} />)
          }
        />
      </Box>
    </Captioned>
  )
}

/**
 * The relative position anchors the wheel and the arrows, and the grid centres the band. Being a
 * constant below its user is fine, because it is read only when the picker renders.
 */
const strip = (theme: Theme) => ({
  position: 'relative',
  display: 'grid',
  placeItems: 'center',
  border: `1px solid ${alpha(theme.palette.text.secondary, 0.2)}`,
  borderRadius: '6px',
  background: alpha(theme.palette.text.secondary, 0.08),
})

const band = (theme: Theme) => ({
  borderRadius: '4px',
  border: `1.5px solid ${alpha(theme.palette.primary.main, 0.4)}`,
  background: alpha(theme.palette.primary.main, 0.12),
})

/** Shows that there are more values when no neighbour is visible. */
function MoreMark({ side }: { side: 'start' | 'end' }) {
  // An empty box whose borders form a triangle: the coloured side points outwards, the transparent
  // ones shape it. Logical sides make it swap over in right-to-left languages.
  return (
    <Box
      sx={{
        position: 'absolute',
        [side === 'start' ? 'insetInlineStart' : 'insetInlineEnd']: -7,
        borderBlock: '4px solid transparent',
        [side === 'start' ? 'borderInlineEnd' : 'borderInlineStart']: '4px solid',
        color: 'text.secondary',
      }}
    />
  )
}

function Captioned({ caption, size, children }: { caption?: string; size: number; children: ReactNode }) {
  // An empty caption also counts as none, and the children then get no extra wrapper or gap.
  if (!caption) return children
  return (
    <Box sx={{ display: 'flex', flexDirection: 'column', alignItems: 'center', gap: '3px' }}>
      <Typography
        component="span"
        sx={{ color: 'text.secondary', fontSize: size, fontWeight: 500, lineHeight: 1.2 }}
      >
        {caption}
      </Typography>
      {children}
    </Box>
  )
}

/**
 * Shortens long texts with an ellipsis, which relies on the wheel's items not wrapping. `restSize`
 * applies to items outside the centre; the centred one is 13 and bold.
 */
function WheelText({ text, selected, restSize }: { text: string; selected: boolean; restSize: number }) {
  return (
    <Box
      component="span"
      sx={{
        maxWidth: '100%',
        overflow: 'hidden',
        textOverflow: 'ellipsis',
        color: selected ? 'primary.main' : 'text.secondary',
        fontSize: selected ? 13 : restSize,
        fontWeight: selected ? 700 : 400,
      }}
    >
      {text}
    </Box>
  )
}

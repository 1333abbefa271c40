/*
 * Recolours the design by shifting its hue or by applying a generated harmony palette. The mode,
 * hue, strategy, palettes and pending operation are all read from `paletteEditProvider`. While a
 * swap or merge waits for its second colour, an instruction with a cancel button replaces the
 * whole panel. The hue slider works in two stages: it sets the current hue while moving and
 * applies the shift on release.
 */
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Check from '@mui/icons-material/Check'
import Gradient from '@mui/icons-material/Gradient'
import MergeType from '@mui/icons-material/MergeType'
import RestartAlt from '@mui/icons-material/RestartAlt'
import SwapHoriz from '@mui/icons-material/SwapHoriz'
import { type Argb, cssColour } from '../../../basics/argb'
import { ColourSlider, hueTrack } from '../../../bead-picker/colour-field'
import { ColourSourceSelector } from '../../../bead-picker/colour-source-selector'
import { type HarmonyStrategy, harmonyStrategies } from '../../../colour/palette/harmony-palettes'
import { Press } from '../../../ui/controls/press'
import { fillPlaceholders, translateKey } from '../../../ui/language/language'
import { useStore } from '../../../ui/use-store'
import {
  applyHarmonyPalette,
  applyHueShift,
  cancelPaletteOperation,
  generateHarmonyPalettes,
  paletteEditProvider,
  paletteEditSource,
  refreshPaletteSnapshot,
  resetPaletteEdit,
  setCurrentHue,
  setHarmonyStrategy,
  switchPaletteEditMode,
} from '../../state/palette-edit-store'
import { InstructionBar } from './instruction-bar'
import styles from './palette-editing-panel.module.css'
import { PanelTool, ToolRow } from './panel-tool'

/** Recolours the whole design. Each new colour is that of a real bead. */
export function PaletteEditingPanel() {
  // Anything other than 'none' means that a second colour is still to be tapped, so the tools are
  // hidden until the operation ends or is cancelled.
  const pending = useStore(paletteEditProvider, ({ pendingOperation }) => pendingOperation)
  // Read before the early return below, although it is not needed there. React requires the same
  // hooks in the same order on each render.
  const mode = useStore(paletteEditProvider, (state) => state.mode)
  if (pending !== 'none') return <SecondColourBar isSwap={pending === 'swap'} />
  return (
    <div className={styles.panel}>
      <Tools />
      {mode === 'hueShift' ? <HueSlider /> : <Harmonies />}
    </div>
  )
}

/** Shown after the first colour of a swap or merge was chosen. */
function SecondColourBar({ isSwap }: { readonly isSwap: boolean }) {
  const Icon = isSwap ? SwapHoriz : MergeType
  return (
    <InstructionBar
      icon={<Icon />}
      text={translateKey('palette_editing.select_second_color')}
      onCancel={cancelPaletteOperation}
    />
  )
}

/**
 * Both mode buttons share one function that switches to the other mode. The checks `isHue ||` and
 * `isHue &&` let a button call it only if its own mode is not active yet, as a second tap would
 * otherwise leave the mode.
 */
function Tools() {
  const isHue = useStore(paletteEditProvider, ({ mode }) => mode === 'hueShift')
  return (
    <>
      <div dir="ltr" className={styles.name}>
        Swatchwell™
      </div>
      <ToolRow gap={8}>
        <PanelTool
          icon={<Gradient />}
          label={translateKey('palette_editing.hue')}
          pressed={isHue}
          onClick={() => isHue || switchPaletteEditMode()}
        />
        <PanelTool
          icon={<AutoAwesome />}
          label={translateKey('palette_editing.harmony')}
          pressed={!isHue}
          onClick={() => isHue && switchPaletteEditMode()}
        />
        <ColourSourceSelector label="Palette editing palette" caption="Palette" source={paletteEditSource} />
        <PanelTool
          icon={<RestartAlt />}
          label={translateKey('palette_editing.reset')}
          onClick={resetPaletteEdit}
        />
        <PanelTool
          icon={<Check />}
          label={translateKey('palette_editing.apply')}
          onClick={refreshPaletteSnapshot}
        />
      </ToolRow>
    </>
  )
}

/** The design changes while the slider moves. */
function HueSlider() {
  const hue = useStore(paletteEditProvider, ({ currentHue }) => currentHue)
  return (
    <div ref={listenForRelease} className={styles.hue}>
      <ColourSlider
        label={translateKey('palette_editing.hue')}
        value={hue}
        max={360}
        track={hueTrack}
        onChanged={setCurrentHue}
      />
    </div>
  )
}

/** Finishes the hue shift when the slider is released. React's `onChange` is only called while it moves. */
function listenForRelease(slider: HTMLDivElement | null) {
  // A ref callback can be called with null when the element is removed, and there is nothing to
  // listen to then.
  if (!slider) return
  // Reads the hue from the store at the moment of release. The listeners stay attached while the
  // slider moves, so a value captured here would be outdated.
  const release = () => applyHueShift(paletteEditProvider.getState().currentHue)
  // The native `change` event bubbles from the control up to this element, so listening on the
  // wrapper is enough.
  slider.addEventListener('change', release)
  // If the browser takes over the gesture, for instance to scroll, the pointer is cancelled. The
  // shift is finished in that case too.
  slider.addEventListener('pointercancel', release)
  // React runs this cleanup when the element goes away. It needs the same `release` function,
  // because listeners are removed by identity.
  return () => {
    slider.removeEventListener('change', release)
    slider.removeEventListener('pointercancel', release)
  }
}

/**
 * `Object.keys` is typed as plain strings, hence the cast. The order of the keys is the order of
 * the buttons.
 */
const strategies = Object.keys(harmonyStrategies) as HarmonyStrategy[]

/**
 * Chooses a strategy and shows its palettes. The generate button is offered while there are none,
 * and the strips take its place afterwards.
 */
function Harmonies() {
  const { strategy, generatedPalettes } = useStore(paletteEditProvider)
  return (
    <div className={styles.harmonies}>
      <ToolRow gap={6}>
        {strategies.map((offered) => (
          <Press
            key={offered}
            aria-pressed={offered === strategy}
            onClick={() => setHarmonyStrategy(offered)}
            className={styles.strategy}
          >
            {harmonyStrategies[offered].label}
          </Press>
        ))}
      </ToolRow>
      {generatedPalettes.length === 0 ? (
        <Press onClick={generateHarmonyPalettes} className={styles.generate}>
          {translateKey('palette_editing.generate')}
        </Press>
      ) : (
        <ToolRow gap={8}>
          {generatedPalettes.map((palette, index) => (
            <PaletteStrip key={index} palette={palette} number={index + 1} />
          ))}
        </ToolRow>
      )}
    </div>
  )
}

/**
 * A palette drawn as a single button. A click applies the palette as a whole, and `number` counts
 * from 1 for the accessible name.
 */
function PaletteStrip({ palette, number }: { readonly palette: readonly Argb[]; readonly number: number }) {
  // Gives each colour an equal share with hard edges, since a block ends at the percentage where
  // the next one starts. Of four colours, the second reaches from 25% to 50%. An empty palette
  // yields no blocks.
  const blocks = palette.map(
    (colour, index) =>
      `${cssColour(colour)} ${(100 * index) / palette.length}% ${(100 * (index + 1)) / palette.length}%`,
  )
  return (
    <Press
      aria-label={fillPlaceholders(translateKey('palette_editing.palette'), { number })}
      onClick={() => applyHarmonyPalette(palette)}
      className={styles.palette}
      style={{ background: `linear-gradient(90deg, ${blocks.join(', ')})` }}
    />
  )
}

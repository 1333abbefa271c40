import AutoAwesome from '@mui/icons-material/AutoAwesome'
import Check from '@mui/icons-material/Check'
import Gradient from '@mui/icons-material/Gradient'
import MergeType from '@mui/icons-material/MergeType'
import RestartAlt from '@mui/icons-material/RestartAlt'
import SwapHoriz from '@mui/icons-material/SwapHoriz'
import { Box, Button, ButtonBase, Chip } from '@mui/material'
import { type Argb, cssColour } from '../../../basics/argb'
import { type HarmonyStrategy, harmonyStrategies } from '../../../colour/palette/harmony-palettes'
import { ColourSlider, hueTrack } from '../../../colour/picker/colour-field'
import { ColourSourceSelector } from '../../../colour/picker/colour-source-selector'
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
import { PanelTool, ToolRow } from './panel-tool'

/** New colours for the whole design, every one of them a bead. */
export function PaletteEditingPanel() {
  const pending = useStore(paletteEditProvider, ({ pendingOperation }) => pendingOperation)
  const mode = useStore(paletteEditProvider, (state) => state.mode)
  if (pending !== 'none') return <SecondColourBar isSwap={pending === 'swap'} />
  return (
    <Box sx={{ paddingBottom: '4px' }}>
      <Tools />
      {mode === 'hueShift' ? <HueSlider /> : <Harmonies />}
    </Box>
  )
}

/** One colour was chosen to change places with another, or to become it. */
function SecondColourBar({ isSwap }: { readonly isSwap: boolean }) {
  const Icon = isSwap ? SwapHoriz : MergeType
  return (
    <Box
      sx={{ display: 'flex', alignItems: 'center', justifyContent: 'center', gap: 1, paddingBlock: '4px' }}
    >
      <Icon color={isSwap ? 'primary' : 'warning'} />
      <span role="status">{translateKey('palette_editing.select_second_color')}</span>
      <Button onClick={cancelPaletteOperation}>{translateKey('app.cancel')}</Button>
    </Box>
  )
}

function Tools() {
  const isHue = useStore(paletteEditProvider, ({ mode }) => mode === 'hueShift')
  return (
    <>
      <Box dir="ltr" sx={{ color: 'text.secondary', fontSize: 11, fontWeight: 700, textAlign: 'center' }}>
        Swatchwell™
      </Box>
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

/** The design follows while it moves. */
function HueSlider() {
  const hue = useStore(paletteEditProvider, ({ currentHue }) => currentHue)
  return (
    <Box ref={hearRelease} sx={hueSlider}>
      <ColourSlider
        label={translateKey('palette_editing.hue')}
        value={hue}
        max={360}
        track={hueTrack}
        onChanged={setCurrentHue}
      />
    </Box>
  )
}

const hueSlider = {
  maxWidth: 480,
  marginInline: 'auto',
  padding: '4px 12px',
  '& > input': { height: 40, borderRadius: '20px' },
}

/** React hears a slider only while it moves. */
function hearRelease(slider: HTMLElement) {
  const release = () => applyHueShift(paletteEditProvider.getState().currentHue)
  slider.addEventListener('change', release)
  slider.addEventListener('pointercancel', release)
  return () => {
    slider.removeEventListener('change', release)
    slider.removeEventListener('pointercancel', release)
  }
}

const strategies = Object.keys(harmonyStrategies) as HarmonyStrategy[]

function Harmonies() {
  const { strategy, generatedPalettes } = useStore(paletteEditProvider)
  return (
    <Box sx={{ display: 'grid', gridTemplateColumns: 'minmax(0, 1fr)', gap: '4px' }}>
      <ToolRow gap={6}>
        {strategies.map((offered) => (
          <Chip
            key={offered}
            label={harmonyStrategies[offered].label}
            aria-pressed={offered === strategy}
            color={offered === strategy ? 'primary' : 'default'}
            onClick={() => setHarmonyStrategy(offered)}
            sx={{ height: 40, borderRadius: '20px', fontWeight: offered === strategy ? 700 : 400 }}
          />
        ))}
      </ToolRow>
      {generatedPalettes.length === 0 ? (
        <Button onClick={generateHarmonyPalettes} sx={{ justifySelf: 'center' }}>
          {translateKey('palette_editing.generate')}
        </Button>
      ) : (
        <ToolRow gap={8}>
          {generatedPalettes.map((palette, index) => (
            <PaletteStrip key={index} palette={palette} number={index + 1} />
          ))}
        </ToolRow>
      )}
    </Box>
  )
}

function PaletteStrip({ palette, number }: { readonly palette: readonly Argb[]; readonly number: number }) {
  const blocks = palette.map(
    (colour, index) =>
      `${cssColour(colour)} ${(100 * index) / palette.length}% ${(100 * (index + 1)) / palette.length}%`,
  )
  return (
    <ButtonBase
      aria-label={fillPlaceholders(translateKey('palette_editing.palette'), { number })}
      onClick={() => applyHarmonyPalette(palette)}
      sx={{
        width: 120,
        height: 40,
        borderRadius: '10px',
        border: (theme) => `1px solid ${theme.palette.scheme.outline}`,
        '&.Mui-focusVisible': { outline: (theme) => `2px solid ${theme.palette.primary.main}` },
      }}
      style={{ background: `linear-gradient(90deg, ${blocks.join(', ')})` }}
    />
  )
}

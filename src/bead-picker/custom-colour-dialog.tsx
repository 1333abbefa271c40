/*
 * Opens a dialog that compares a bead's catalogue colour with an adjusted one and stores the
 * adjustment under the bead's code. The exported function gathers the starting values and supplies
 * the save and reset actions, so the dialog itself knows nothing about the stores. Inside, three
 * sliders edit one HSL value, from which the preview, the hex text and the slider tracks are
 * derived. Saving waits for the button, whereas resetting takes effect at once.
 */
import ArrowForward from '@mui/icons-material/ArrowForward'
import { Box, Button, DialogActions, DialogContent, DialogTitle, Typography } from '@mui/material'
import { useState } from 'react'
import type { Argb } from '../basics/argb'
import { upperHex } from '../basics/colour-text'
import { type CatalogColor, finishFromName } from '../colour/bead-colour'
import { originalColour } from '../colour/colour-database'
import { colorOverridesProvider, removeColorOverride, setColorOverride } from '../colour/colour-overrides'
import { colourFromHsl, hslOf } from '../colour/colour-spaces'
import { Dialog } from '../ui/messages/dialog'
import { openDialog } from '../ui/messages/dialogs'
import { englishView } from '../ui/theme'
import { beadTray } from './bead-trays'
import { ColourSlider, hueTrack } from './colour-field'

/** Lets the user correct the colour of a bead on the screen to match the real bead. */
export async function editColorOverride({ code, name, colour }: CatalogColor, brand: string): Promise<void> {
  const override = colorOverridesProvider.getState().overrides.get(code)
  // Falls back to the passed colour for a code without a catalogue colour, so there is always
  // something to compare with and reset to.
  const original = originalColour(code) ?? colour
  // The sliders start at the existing override if there is one, otherwise at the original.
  await openColorOverrideDialog({
    code,
    name,
    brand,
    original,
    colour: override?.colour ?? original,
    hasOverride: override !== undefined,
    // `void` discards the result, so the dialog closes without waiting for the save to finish.
    onSave: (chosen) => void setColorOverride({ code, name, colour: chosen }),
    onReset: () => void removeColorOverride(code),
  })
}

interface CustomizedBead extends CatalogColor {
  readonly brand: string
  /** The colour in the brand's catalogue. */
  readonly original: Argb
  /**
   * Describes the state at opening only; the dialog tracks later changes itself.
   */
  readonly hasOverride: boolean
  readonly onSave: (colour: Argb) => void
  readonly onReset: () => void
}

async function openColorOverrideDialog(bead: CustomizedBead): Promise<void> {
  await openDialog((close) => <CustomColourDialog {...bead} onClose={close} />)
}

function CustomColourDialog({
  code,
  name,
  brand,
  colour,
  original,
  hasOverride,
  onSave,
  onReset,
  onClose,
}: CustomizedBead & { readonly onClose: () => void }) {
  // Kept as HSL rather than as a colour: at lightness 0 or 1 the colour is plain black or white,
  // and converting back would lose the chosen hue and saturation.
  const [hsl, setHsl] = useState(() => hslOf(colour))
  // Separate state, because the `hasOverride` prop does not change after a reset in the open
  // dialog.
  const [canReset, setCanReset] = useState(hasOverride)
  const { hue, saturation, lightness } = hsl
  const working = colourFromHsl(hue, saturation, lightness)
  // Builds the track ends from the current values, so each slider previews what it would give: a
  // saturation of 0.5 becomes 50%. The lightness track also needs a middle stop, since a gradient
  // straight from black to white would show only greys.
  const css = (s: number, l: number) => `hsl(${hue} ${s * 100}% ${l * 100}%)`
  // One finish for both swatches, so they differ in colour alone.
  const finish = finishFromName(name)
  return (
    <Dialog
      fullWidth
      maxWidth="xs"
      onClose={onClose}
      slotProps={{ paper: { sx: { margin: 2, ...englishView } } }}
    >
      <DialogTitle sx={{ paddingBottom: 0.5 }}>
        Customize {code}
        <Typography variant="body2" color="textSecondary">
          {brand} - {name}
        </Typography>
      </DialogTitle>
      <DialogContent sx={{ display: 'grid', gap: 1.5 }}>
        <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, paddingBlock: 1 }}>
          <Swatch label="Original" tray={beadTray(original, finish)} />
          <ArrowForward sx={{ flexShrink: 0, scale: 'var(--reading-direction, 1) 1' }} />
          <Swatch label="Custom" tray={beadTray(working, finish)} strong />
        </Box>
        <Typography sx={{ textAlign: 'center', fontFamily: 'monospace', fontWeight: 700 }}>
          #{upperHex(working).slice(3)}
        </Typography>
        <Labelled text="Hue">
          <ColourSlider
            label="Hue"
            value={hue}
            max={360}
            track={hueTrack}
            onChanged={(value) => setHsl({ ...hsl, hue: value })}
          />
        </Labelled>
        <Labelled text="Saturation">
          <ColourSlider
            label="Saturation"
            value={saturation}
            max={1}
            track={[css(0, lightness), css(1, lightness)]}
            onChanged={(value) => setHsl({ ...hsl, saturation: value })}
          />
        </Labelled>
        <Labelled text="Lightness">
          <ColourSlider
            label="Lightness"
            value={lightness}
            max={1}
            track={[css(saturation, 0), css(saturation, 0.5), css(saturation, 1)]}
            onChanged={(value) => setHsl({ ...hsl, lightness: value })}
          />
        </Labelled>
      </DialogContent>
      <DialogActions>
        {canReset && (
          <Button
            onClick={() => {
              // Removes the stored override immediately; Cancel afterwards does not bring it back.
              // The dialog stays open with the sliders at the original colour, and the button
              // disappears because nothing is left to remove.
              onReset()
              setCanReset(false)
              setHsl(hslOf(original))
            }}
            sx={{ marginInlineEnd: 'auto' }}
          >
            Reset
          </Button>
        )}
        <Button onClick={onClose}>Cancel</Button>
        <Button
          variant="contained"
          onClick={() => {
            // Stores the shown colour even if no slider was moved, so saving an untouched bead
            // still creates an override.
            onSave(working)
            onClose()
          }}
        >
          Save
        </Button>
      </DialogActions>
    </Dialog>
  )
}

/**
 * The visible text is hidden from assistive technology because the slider inside already carries
 * the same words as its label.
 */
function Labelled({ text, children }: { readonly text: string; readonly children: React.ReactNode }) {
  return (
    <div>
      <Typography aria-hidden variant="caption">
        {text}
      </Typography>
      {children}
    </div>
  )
}

interface SwatchProps {
  readonly label: string
  /**
   * Goes into the inline style, so a colour that changes with each slider step does not create a
   * new CSS class each time.
   */
  readonly tray: React.CSSProperties
  readonly strong?: boolean
}

/**
 * `strong` marks the colour being edited with a thicker border in the primary colour; the original
 * keeps a thin outline.
 */
function Swatch({ label, tray, strong = false }: SwatchProps) {
  return (
    <Box sx={{ flexGrow: 1, textAlign: 'center' }}>
      <Typography variant="caption">{label}</Typography>
      <Box
        sx={(theme) => ({
          height: { xs: 70, sm: 90 },
          borderRadius: '12px',
          border: strong
            ? `3px solid ${theme.palette.primary.main}`
            : `1px solid ${theme.palette.scheme.outline}`,
        })}
        style={tray}
      />
    </Box>
  )
}

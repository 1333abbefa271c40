/*
 * Collects the brand, code, name, colour, size and optional first stock of a bead, then registers
 * its colour and adds it to the inventory. The dialog holds all the state, while the small
 * components below only display values and report changes. Chips and text fields edit the same
 * values, so a chip's highlight is worked out from the text and not stored. The colour goes
 * through its own nested dialog, and what gets saved is a shifted version if the chosen one is
 * taken.
 */
import Add from '@mui/icons-material/Add'
import Colorize from '@mui/icons-material/Colorize'
import { Box, Button, Chip, FormControlLabel, Switch, TextField, Typography } from '@mui/material'
import { type ReactNode, useId, useState } from 'react'
import { type Argb, cssColour } from '../basics/argb'
import { ColourField } from '../bead-picker/colour-field'
import { registerCustomBeadColor } from '../colour/colour-database'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { Dialog } from '../ui/messages/dialog'
import { DialogFrame } from '../ui/messages/dialog-frame'
import { openDialog } from '../ui/messages/dialogs'
import { englishView } from '../ui/theme'
import { CustomBeadPreview } from './custom-bead-preview'
import {
  applyCodePrefix,
  applyFinishToName,
  beadBrands,
  beadFinishes,
  beadSizes,
  codePrefixes,
  shiftColorOffCatalog,
} from './custom-bead-rules'
import { newLot } from './inventory-item'
import { addItem } from './inventory-store'
import { enteredAmount, StockEntryFields, useStockEntry } from './stock-entry'

/** Lets the user add a bead that is in no catalogue. */
export async function showCustomBeadDialog(): Promise<void> {
  await openDialog((close) => <CustomBeadDialog onClose={() => close()} />)
}

/**
 * Opaque, as the top byte is the alpha channel.
 */
const initialColour: Argb = 0xff4a90d9

function CustomBeadDialog({ onClose }: { readonly onClose: () => void }) {
  const titleId = useId()
  const [brand, setBrand] = useState('')
  const [code, setCode] = useState('')
  const [name, setName] = useState('')
  const [picked, setPicked] = useState(initialColour)
  // Null means that the user types a size of their own, which then comes from `ownSize`.
  const [preset, setPreset] = useState<string | null>(beadSizes[0])
  const [ownSize, setOwnSize] = useState('')
  // Trimmed here and not in the state. Trimming while typing would swallow the space after "Tila"
  // before "wide" could follow.
  const size = preset ?? ownSize.trim()
  const [hasStock, setHasStock] = useState(false)
  // Kept here and not in the fields, so an entry survives switching the stock off and on again.
  const [entry, setEntry] = useStockEntry('manual')
  // Derived on each render, while `picked` stays as chosen. If 0xff4a90d9 is taken and 0xff4b90d9
  // is free, the latter is used, and the difference between the two brings up the notice.
  const colour = shiftColorOffCatalog(picked)
  // Empty for a brand without known prefixes, in which case the row of chips disappears and the
  // code's hint changes.
  const prefixes = codePrefixes(brand)
  const stock = enteredAmount(entry, size)
  // Blocks creation only on the manual tab. An estimate of zero beads still creates the item, just
  // without a lot.
  const isNothingTyped = hasStock && entry.tab === 'manual' && entry.typed.value <= 0

  const create = () => {
    // An empty code is stored as null, since the code is optional. Brand and name can't be blank
    // here, because the button is disabled until both have text.
    const bead = { brand: brand.trim(), code: code.trim() || null, name: name.trim() }
    // With the switch off, an earlier entry is ignored. The total and the lots come from this one
    // number, so they agree: zero beads means no lots.
    const beads = hasStock ? stock.beads : 0
    const lots = beads > 0 ? [newLot(stock.container, stock.grams, beads)] : []
    // The registered colour and the stored one must be the same shifted value, as beads are
    // identified by their colour.
    registerCustomBeadColor({ ...bead, colour })
    void addItem({ ...bead, colorValue: colour, size, totalBeadCount: beads, lots })
    onClose()
  }
  const pickColour = async () => {
    // Starts from the user's own choice and not from the shifted colour, so reopening the picker
    // doesn't drift. Closing it without an answer gives undefined and changes nothing.
    const chosen = await askForColour(picked)
    if (chosen !== undefined) setPicked(chosen)
  }

  // The hex code is masked to 24 bits to drop the alpha, so 0xff4a90d9 reads #4A90D9, and padded
  // because leading zeros would otherwise be lost. "Custom" is a chip only: it is stored as a null
  // preset and never as a size.
  return (
    <Dialog onClose={onClose} aria-labelledby={titleId} slotProps={{ paper: { sx: paperStyles } }}>
      <Box sx={{ display: 'flex', alignItems: 'center', padding: '12px 20px' }}>
        <Typography id={titleId} component="h2" sx={{ flexGrow: 1, fontSize: 20, fontWeight: 700 }}>
          Add Custom Bead
        </Typography>
        <CustomBeadPreview colour={colour} code={code} name={name} />
      </Box>
      <Box sx={{ flexGrow: 1, overflowY: 'auto', padding: '0 20px 12px' }}>
        <Section title="Brand">
          <Choices
            choices={beadBrands}
            isChosen={(offered) => offered.toLowerCase() === brand.trim().toLowerCase()}
            onTap={setBrand}
          />
          <Field label="Brand" value={brand} hint="Or type your own brand..." onChanged={setBrand} />
        </Section>
        <Section title="Code / SKU">
          <Choices
            choices={prefixes}
            isChosen={(prefix) => code.startsWith(prefix)}
            onTap={(prefix) => setCode(applyCodePrefix(code, prefix, brand))}
          />
          <Field
            label="Code / SKU"
            value={code}
            hint={prefixes.length > 0 ? `e.g. ${prefixes[0]}0010` : 'e.g. SKU-001'}
            onChanged={setCode}
          />
        </Section>
        <Section title="Color Name">
          <Field label="Color Name" value={name} hint="e.g. Opaque Black" onChanged={setName} />
          <Choices
            choices={beadFinishes}
            isChosen={() => false}
            onTap={(finish) => setName(applyFinishToName(name, finish))}
          />
        </Section>
        <Section title="Visual Color">
          <Press onClick={pickColour} style={{ width: '100%' }}>
            <Box sx={colourStyles}>
              <Box
                sx={{ width: 32, height: 32, borderRadius: '50%', border: 1, borderColor: 'divider' }}
                style={{ background: cssColour(colour) }}
              />
              <span style={{ flexGrow: 1 }}>Tap to pick color</span>
              <code>#{(colour & 0xffffff).toString(16).toUpperCase().padStart(6, '0')}</code>
              <Colorize />
            </Box>
          </Press>
          {colour !== picked && (
            <Box
              role="status"
              sx={{ padding: 1, borderRadius: '8px', background: '#fff3cd', color: '#5f4300', fontSize: 13 }}
            >
              Color shifted slightly to avoid conflict with an existing bead
            </Box>
          )}
        </Section>
        <Section title="Size & Type">
          <Choices
            choices={[...beadSizes, 'Custom']}
            isChosen={(offered) => offered === (preset ?? 'Custom')}
            onTap={(offered) => setPreset(offered === 'Custom' ? null : offered)}
          />
          {preset === null && <Field label="Size" value={ownSize} hint="e.g. 10/0" onChanged={setOwnSize} />}
        </Section>
        <FormControlLabel
          control={<Switch checked={hasStock} onChange={(_, checked) => setHasStock(checked)} />}
          label="Add initial stock"
          labelPlacement="start"
          sx={{ justifyContent: 'space-between', width: '100%', minHeight: 48, marginInline: 0 }}
        />
        {hasStock && (
          <StockEntryFields
            tabs={['manual', 'estimator']}
            entry={entry}
            onChanged={setEntry}
            size={size}
            bead={{ colorValue: colour, name }}
          />
        )}
      </Box>
      <Box
        sx={{
          display: 'flex',
          justifyContent: 'flex-end',
          gap: 1,
          padding: 1.5,
          borderTop: 1,
          borderColor: 'divider',
        }}
      >
        <Button onClick={onClose}>{translateKey('app.cancel')}</Button>
        <Button
          variant="contained"
          startIcon={<Add />}
          disabled={!brand.trim() || !name.trim() || isNothingTyped}
          onClick={create}
        >
          {translateKey('app.create')}
        </Button>
      </Box>
    </Dialog>
  )
}

const paperStyles = {
  width: '100%',
  maxWidth: 500,
  ...englishView,
  // Fills the whole screen of a phone, where space is scarce.
  '@media (max-width: 599.95px), (max-height: 500px)': {
    height: '100dvh',
    maxHeight: 'none',
    margin: 0,
    borderRadius: 0,
  },
} as const

const colourStyles = {
  display: 'flex',
  alignItems: 'center',
  gap: 1.5,
  minHeight: 48,
  paddingInline: 1.5,
  border: 1,
  borderColor: 'divider',
  borderRadius: '12px',
} as const

/**
 * A titled block that sets the spacing between the parts of the form.
 */
function Section({ title, children }: { readonly title: string; readonly children: ReactNode }) {
  return (
    <Box component="section" sx={{ display: 'grid', gap: 1, marginBottom: 1.5 }}>
      <Typography component="h3" sx={{ fontSize: 13, fontWeight: 600 }}>
        {title}
      </Typography>
      {children}
    </Box>
  )
}

interface ChoicesProps {
  /**
   * Also used as React keys, so they must be distinct.
   */
  readonly choices: readonly string[]
  /**
   * A test instead of a value, because the sections match differently: brands ignore case, codes
   * compare their start, and finishes are never marked as chosen.
   */
  readonly isChosen: (choice: string) => boolean
  readonly onTap: (choice: string) => void
}

/** Chips in a row that scrolls sideways. */
function Choices({ choices, isChosen, onTap }: ChoicesProps) {
  // Avoids an empty row, which would still take up a gap in the section's grid.
  if (choices.length === 0) return null
  // The negative margin cancels the 20 pixels of padding around the form, so chips scroll right to
  // the edge of the dialog. The same padding inside keeps the first chip in line with the fields.
  // Change the two together.
  return (
    <Box
      sx={{
        display: 'flex',
        gap: 1,
        marginInline: '-20px',
        paddingInline: '20px',
        overflowX: 'auto',
        scrollbarWidth: 'none',
      }}
    >
      {choices.map((choice) => (
        <Chip
          key={choice}
          clickable
          label={choice}
          color={isChosen(choice) ? 'primary' : 'default'}
          variant={isChosen(choice) ? 'filled' : 'outlined'}
          aria-pressed={isChosen(choice)}
          onClick={() => onTap(choice)}
          sx={{ height: 36, borderRadius: '18px' }}
        />
      ))}
    </Box>
  )
}

interface FieldProps {
  /**
   * Not visible: it becomes the accessible name, by which the tests find the field. The hint is
   * what the user sees while it is empty.
   */
  readonly label: string
  readonly value: string
  readonly hint: string
  readonly onChanged: (value: string) => void
}

/**
 * Fully controlled, so the text only changes if the parent stores what `onChanged` reports.
 */
function Field({ label, value, hint, onChanged }: FieldProps) {
  return (
    <TextField
      size="small"
      value={value}
      placeholder={hint}
      onChange={(event) => onChanged(event.target.value)}
      slotProps={{ htmlInput: { 'aria-label': label, autoComplete: 'off' } }}
    />
  )
}

/**
 * Resolves to the colour on Done, and to undefined if the dialog is closed in another way.
 */
function askForColour(start: Argb): Promise<Argb | undefined> {
  return openDialog<Argb>((close) => <ColourQuestion start={start} onAnswer={close} />)
}

function ColourQuestion({
  start,
  onAnswer,
}: {
  readonly start: Argb
  readonly onAnswer: (answer?: Argb) => void
}) {
  // Holds the colour while the user tries things out. The form behind learns of it only through
  // Done.
  const [colour, setColour] = useState(start)
  return (
    <DialogFrame
      title="Pick a color"
      onClose={() => onAnswer()}
      actions={
        <Button variant="contained" onClick={() => onAnswer(colour)}>
          Done
        </Button>
      }
    >
      <ColourField start={start} onChanged={setColour} />
    </DialogFrame>
  )
}

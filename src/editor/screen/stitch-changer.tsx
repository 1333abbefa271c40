/*
 * Lets the user pick a stitch, a variant, a size or an earring form, and converts the open design
 * when the row's button or Enter applies the choice. Each tab keeps its choices as a local draft
 * in which null means "as in the open design", while the design itself is read from the stores.
 * Applying hands the draft to the functions of `convert-design`, whose result decides whether the
 * drawer closes, stays open or shows an error. After a success, `finish` closes the drawer before
 * it reports the new size.
 */
import Check from '@mui/icons-material/Check'
import ChevronRight from '@mui/icons-material/ChevronRight'
import CropSquare from '@mui/icons-material/CropSquare'
import GridOn from '@mui/icons-material/GridOn'
import Public from '@mui/icons-material/Public'
import ViewColumn from '@mui/icons-material/ViewColumn'
import ViewStream from '@mui/icons-material/ViewStream'
import {
  Box,
  Chip,
  Divider,
  FormControlLabel,
  IconButton,
  ListItemButton,
  ListItemText,
  Switch,
  Tab,
  Tabs,
  TextField,
} from '@mui/material'
import { type ReactElement, type ReactNode, useEffect, useState } from 'react'
import { typedNumber } from '../../basics/typed-text'
import { StitchIcon } from '../../stitch/stitch-icons'
import type { StitchStyle } from '../../stitch/stitch-style'
import type { TemplateIcon } from '../../stitch/template-catalogue/stitch-template'
import { leafEarringSize } from '../../stitch/templates/earring-templates'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { showErrorMessage, showSuccessMessage } from '../../ui/messages/messages'
import { swatches } from '../../ui/swatches'
import { useStore } from '../../ui/use-store'
import {
  applyEarringTemplate,
  convertBracelet,
  detectedEarringTemplate,
  type EarringForm,
  openStitchVariant,
  type StitchVariant,
  stitchVariants,
} from '../state/convert-design'
import { createNewGrid } from '../state/create-design'
import { gridDividersShown } from '../state/display-switches'
import { gridProvider, openGridSize } from '../state/grid-store'
import { staggerLayoutProvider, stitchStyleProvider } from '../state/stitch-state'
import { confirmNewGrid } from './pattern-questions'

/** Converts the open design to another stitch, size or earring. Beads that fit are kept. */
export function StitchChanger({ onDone }: { onDone: () => void }) {
  const [tab, setTab] = useState<'bracelets' | 'earrings'>('bracelets')
  // Moves to the tab that fits the piece whenever the layout changes, overriding the tab the user
  // picked. The effect returns what `subscribe` returns, so that React ends the subscription on
  // unmount.
  useEffect(
    () => staggerLayoutProvider.subscribe(() => setTab(detectedEarringTemplate() ? 'earrings' : 'bracelets')),
    [],
  )
  // Only the chosen tab is mounted, so changing tabs discards the draft of the other one.
  return (
    <>
      <Tabs value={tab} onChange={(_, chosen) => setTab(chosen)} variant="fullWidth">
        <Tab
          value="bracelets"
          id="bracelets"
          icon={<StitchIcon name="bracelets" />}
          iconPosition="start"
          label="Bracelets"
        />
        <Tab
          value="earrings"
          id="earrings"
          icon={<StitchIcon name="earrings" />}
          iconPosition="start"
          label="Earrings"
        />
      </Tabs>
      <Box role="tabpanel" aria-labelledby={tab} sx={{ minHeight: 300, padding: 2 }}>
        {tab === 'bracelets' ? <BraceletChanger onDone={onDone} /> : <EarringChanger onDone={onDone} />}
      </Box>
    </>
  )
}

/**
 * Style, name and icon of each chip, in the order in which the chips are shown.
 */
const stitches: readonly (readonly [StitchStyle, string, ReactElement])[] = [
  ['loom', 'Loom', <GridOn key="icon" />],
  ['peyote', 'Peyote', <ViewColumn key="icon" />],
  ['brick', 'Brick', <ViewStream key="icon" />],
  ['crochet', 'Crochet', <Public key="icon" />],
  ['herringbone', 'Herringbone', <ChevronRight key="icon" />],
  ['warpedSquare', 'WarpedSquare', <CropSquare key="icon" />],
]

/**
 * The draft consists of `typed`, `chosenStitch` and `chosenVariant`. Nothing in the design changes
 * until `apply` runs.
 */
function BraceletChanger({ onDone }: { onDone: () => void }) {
  // Read again at each render as the baseline for pending changes, whereas the field texts take it
  // only as their starting value.
  const size = openGridSizeTexts()
  const openStyle = useStore(stitchStyleProvider)
  // The value is not used, but the subscription is: the size and the open variant are read by
  // plain function calls, which would not cause a render when the layout changes.
  useStore(staggerLayoutProvider)
  const [typed, setTyped] = useState(size)
  const [chosenStitch, setChosenStitch] = useState<StitchStyle | null>(null)
  const [chosenVariant, setChosenVariant] = useState<StitchVariant | null>(null)
  const [needsStitch, setNeedsStitch] = useState(false)
  const style = chosenStitch ?? openStyle
  // Without a choice, the open design's variant is highlighted, or the first one of a newly chosen
  // stitch. This is for display: `apply` passes on `chosenVariant` alone, so a highlighted variant
  // that was not clicked is sent as `undefined`. A stitch without variants has nothing to
  // highlight.
  const shownVariant =
    chosenVariant ?? (style === openStyle ? openStitchVariant() : stitchVariants[style]?.[0])
  const [rows, columns] = [typedNumber(typed.rows), typedNumber(typed.columns)]
  // Sizes are compared as texts, so "07" in place of "7" counts as a change. Clicking the stitch
  // that is already open does not count, but clicking a variant does, even the open one.
  const hasPendingChanges =
    style !== openStyle ||
    chosenVariant !== null ||
    typed.rows !== size.rows ||
    typed.columns !== size.columns

  const chooseStitch = (chosen: StitchStyle) => {
    // A variant belongs to one stitch and must not be carried over to another. Clicking the same
    // chip twice keeps it. The first click on the open stitch drops it, because `chosenStitch` is
    // still null then.
    if (chosen !== chosenStitch) setChosenVariant(null)
    setChosenStitch(chosen)
    setNeedsStitch(false)
  }
  const apply = () => {
    // One unreadable field withdraws the whole size, but the stitch and variant are still
    // converted.
    const wanted = rows === null || columns === null ? undefined : { rows, columns }
    const result = convertBracelet({ style, variant: chosenVariant ?? undefined, size: wanted })
    // Also removes the red border left by an earlier attempt, once the result is a different one.
    setNeedsStitch(result === 'needsStitch')
    if (result === 'needsStitch') return
    if (result === 'wrongSize') showErrorMessage(translateKey('grid_controls.location_operation_failed'))
    // With an unreadable number the drawer stays open, so that the field and its error remain in
    // view.
    if (!wanted) return
    if (result === 'wrongSize') {
      // The rejected draft is dropped, and the fields and chips show the open design again.
      setTyped(openGridSizeTexts())
      setChosenStitch(null)
      setChosenVariant(null)
    } else {
      finish(onDone)
    }
  }
  const createLegacyGrid = async () => {
    // The order matters: the numbers are checked for null before `Math.min` uses them, and the
    // question comes last, so that it is not asked for a size that cannot be created. With 8 rows
    // and 0 columns the minimum is 0, and nothing happens.
    if (rows === null || columns === null || Math.min(rows, columns) < 1 || !(await confirmNewGrid())) return
    onDone()
    await createNewGrid(rows, columns)
  }

  return (
    <Box sx={{ display: 'grid', gap: 1.5 }}>
      <ApplyRow isHighlighted={hasPendingChanges} onApply={apply}>
        <NumberField
          label={translateKey('drawer.rows')}
          text={typed.rows}
          onType={(text) => setTyped({ ...typed, rows: text })}
        />
        <span>x</span>
        <NumberField
          label={translateKey('drawer.columns')}
          text={typed.columns}
          onType={(text) => setTyped({ ...typed, columns: text })}
        />
      </ApplyRow>
      <Box
        sx={{
          display: 'flex',
          gap: 1,
          overflowX: 'auto',
          padding: 1,
          border: 1,
          borderColor: needsStitch ? 'error.main' : 'divider',
          borderRadius: 2,
        }}
      >
        {stitches.map(([stitch, name, icon]) => (
          <ChoiceChip
            key={stitch}
            name={name}
            icon={icon}
            isChosen={stitch === style}
            onChoose={() => chooseStitch(stitch)}
          />
        ))}
      </Box>
      {stitchVariants[style] && (
        <Box sx={{ display: 'flex', flexWrap: 'wrap', gap: 1 }}>
          {stitchVariants[style].map((variant) => (
            <ChoiceChip
              key={variant.key}
              name={variant.name}
              isChosen={variant.key === shownVariant?.key}
              onChoose={() => setChosenVariant(variant)}
            />
          ))}
        </Box>
      )}
      <Divider />
      <DividerSwitch />
      <ListItemButton disableGutters onClick={createLegacyGrid} sx={{ color: swatches.grey[600] }}>
        <ListItemText
          primary="OLD: Create Grid (Legacy)"
          secondary="Old two-step flow (for reference)"
          slotProps={{ primary: { sx: { fontSize: 13 } }, secondary: { sx: { fontSize: 12 } } }}
        />
      </ListItemButton>
    </Box>
  )
}

/** Closes the drawer to reveal the changed piece, and shows its new size in a message. */
function finish(close: () => void): void {
  // The size is read from the design after the conversion and not from the fields, so the message
  // tells what the piece really has.
  close()
  const { rows, columns } = openGridSize()
  showSuccessMessage(fillPlaceholders(translateKey('drawer.changed'), { rows, columns }))
}

/**
 * Returns texts, because they are compared with the typed texts and put into the fields.
 */
function openGridSizeTexts() {
  const { rows, columns } = openGridSize()
  return { rows: String(rows), columns: String(columns) }
}

function DividerSwitch() {
  // The switch keeps no state of its own: it shows the stored boolean and writes the new one back
  // at once, without waiting for `apply`.
  const isShown = useStore(gridDividersShown)
  return (
    <FormControlLabel
      labelPlacement="start"
      label={translateKey('drawer.show_grid_dividers')}
      control={<Switch checked={isShown} onChange={(_, shown) => gridDividersShown.setState(shown, true)} />}
      sx={{ justifyContent: 'space-between', margin: 0 }}
    />
  )
}

/**
 * Describes one chip and the number field that goes with it: `name` is on the chip, `label` on the
 * field. `hint` is the field's placeholder, so it is seen only while the field is empty.
 */
interface EarringChoice {
  readonly form: EarringForm
  readonly name: string
  readonly icon: TemplateIcon
  readonly label: string
  readonly hint: string
  /** The initial number when the open design has another form. */
  readonly first: string
  /** A typed number is kept when the open design has one of these forms, and replaced by `first` otherwise. */
  readonly keepsTypedIn: readonly (EarringForm | null)[]
}

/**
 * The first entry also serves as the fallback for label, hint and initial number when no form is
 * chosen or open, so moving it changes what a bracelet shows on this tab.
 */
const earrings: readonly EarringChoice[] = [
  {
    form: 'triangle',
    name: 'Triangle',
    icon: 'triangle',
    label: 'Triangle Size (beads in middle row)',
    hint: '3-20',
    first: '4',
    keepsTypedIn: [null, 'triangle', 'fringeEarring'],
  },
  {
    form: 'leafEarring',
    name: 'Leaf',
    icon: 'foldedLeaf',
    label: 'Leaf Size',
    hint: '2-8',
    first: '5',
    keepsTypedIn: [null, 'leafEarring', 'fringeEarring'],
  },
  {
    form: 'russianLeafEarring',
    name: 'R-Leaf',
    icon: 'leaf',
    label: 'Columns (width)',
    hint: '15-30',
    first: '15',
    keepsTypedIn: ['russianLeafEarring'],
  },
  {
    form: 'fringeEarring',
    name: 'Fringe',
    icon: 'fringe',
    label: 'Fringe Rows',
    hint: '1-100',
    first: '30',
    keepsTypedIn: [],
  },
]

/**
 * Three values decide what is shown: the form of the open design, the form chosen here, and the
 * typed text, which is null until the user types. `choose` and `apply` work on these, and the
 * design changes only through `applyEarringTemplate`.
 */
function EarringChanger({ onDone }: { onDone: () => void }) {
  const openForm = useStore(gridProvider, detectedEarringTemplate)
  const [chosenForm, setChosenForm] = useState<EarringForm | null>(null)
  const [typed, setTyped] = useState<string | null>(null)
  // A fringe earring is not preselected, because applying the form again adds another fringe.
  const openShape = openForm === 'fringeEarring' ? null : openForm
  const form = chosenForm ?? openShape
  // Falls back to `openForm` and not to `openShape`, so an open fringe earring still gets the
  // label "Fringe Rows" although no chip is chosen and the button is disabled.
  const { label, hint, first } =
    earrings.find((earring) => earring.form === (form ?? openForm)) ?? earrings[0]
  // Typed text wins. Otherwise the open form shows its present size and another form its `first`:
  // with a triangle open, choosing Leaf shows 5. For a bracelet both forms are null and thus
  // equal, so `openEarringSize` supplies the number.
  const text = typed ?? (form === openShape ? openEarringSize() : first)

  const choose = (chosen: EarringChoice) => {
    setChosenForm(chosen.form)
    // The open design decides here, not the chip chosen before. With a triangle open and 7 typed,
    // choosing Triangle keeps the 7, while choosing Leaf drops it and shows 5. An emptied field is
    // reset as well.
    if (!typed || !chosen.keepsTypedIn.includes(openForm)) setTyped(null)
  }
  const apply = async () => {
    const size = typedNumber(text)
    if (size === null || form === null) return
    // The question is handed over as a function, which leaves it to `applyEarringTemplate` whether
    // to ask it. A null result keeps the drawer open, with the draft unchanged.
    const applied = await applyEarringTemplate(form, size, confirmNewGrid)
    if (applied !== null) finish(onDone)
  }

  return (
    <Box sx={{ display: 'grid', gap: 2 }}>
      <ApplyRow isHighlighted={chosenForm !== null} disabled={form === null} onApply={apply}>
        <NumberField label={label} placeholder={hint} text={text} onType={setTyped} />
      </ApplyRow>
      <Box sx={{ display: 'flex', flexWrap: 'wrap', gap: 1 }}>
        {earrings.map((earring) => (
          <ChoiceChip
            key={earring.form}
            name={earring.name}
            icon={<StitchIcon name={earring.icon} />}
            isChosen={earring.form === form}
            onChoose={() => choose(earring)}
          />
        ))}
      </Box>
    </Box>
  )
}

/** The size of the open design, in the number that its earring form uses. */
function openEarringSize(): string {
  const { rows, columns } = openGridSize()
  const sizes: Partial<Record<EarringForm, number | null>> = {
    triangle: gridProvider.getState().triangleSideRowCount,
    leafEarring: leafEarringSize(rows, columns).width,
    russianLeafEarring: columns,
  }
  // Fringe has no entry in `sizes`, so a fringe earring gives 4. A design that is no earring takes
  // the same way, and so does a triangle whose row count is null.
  return String(sizes[detectedEarringTemplate() ?? 'fringeEarring'] ?? 4)
}

interface ApplyRowProps {
  readonly isHighlighted: boolean
  readonly disabled?: boolean
  readonly onApply: () => void
  readonly children: ReactNode
}

/** Number fields with a button that applies them. The Enter key does the same. */
function ApplyRow({ isHighlighted, disabled, onApply, children }: ApplyRowProps) {
  return (
    <Box
      component="form"
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and reload the page. Taking the
        // focus off the field afterwards also closes the on-screen keyboard of a phone.
        event.preventDefault()
        ;(document.activeElement as HTMLElement | null)?.blur()
        onApply()
      }}
      sx={{ display: 'flex', alignItems: 'center', gap: 1 }}
    >
      {children}
      <IconButton
        type="submit"
        disabled={disabled}
        aria-label={translateKey('app.apply')}
        sx={isHighlighted ? { '&, &:hover': { background: swatches.amber[500], color: 'common.black' } } : {}}
      >
        <Check />
      </IconButton>
    </Box>
  )
}

interface NumberFieldProps {
  readonly label: string
  readonly placeholder?: string
  readonly text: string
  readonly onType: (text: string) => void
}

/**
 * Works on the text and not on a number, so that unreadable input stays in the field for
 * correction. `typedNumber` gives null for it, which turns on the error colour and the message
 * together.
 */
function NumberField({ label, placeholder, text, onType }: NumberFieldProps) {
  return (
    <TextField
      fullWidth
      size="small"
      label={label}
      placeholder={placeholder}
      value={text}
      error={typedNumber(text) === null}
      helperText={typedNumber(text) === null && translateKey('app.not_a_number')}
      onChange={({ target }) => onType(target.value)}
      slotProps={{ htmlInput: { inputMode: 'numeric' } }}
    />
  )
}

interface ChoiceChipProps {
  readonly name: string
  readonly icon?: ReactElement
  readonly isChosen: boolean
  readonly onChoose: () => void
}

/**
 * The choice is shown by colour and filling, which a screen reader cannot tell, so `aria-pressed`
 * repeats it.
 */
function ChoiceChip({ name, icon, isChosen, onChoose }: ChoiceChipProps) {
  return (
    <Chip
      label={name}
      icon={icon}
      aria-pressed={isChosen}
      color={isChosen ? 'primary' : 'default'}
      variant={isChosen ? 'filled' : 'outlined'}
      onClick={onChoose}
      sx={{ height: 44, borderRadius: 22, '& svg': { fontSize: 18 } }}
    />
  )
}

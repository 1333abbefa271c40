/*
 * Draws the parts of the document dialog that choose how the instructions read, what the maker
 * adds and how the pages look. The sections keep no state of their own: they show the values
 * handed in and report an edit as a small object with just the changed fields, which the dialog
 * merges into its state. Settings and maker details come through two separate pairs of value and
 * callback, because the dialog holds them apart until the document is generated. What the
 * instruction section offers depends on the piece, so the same settings can show different rows
 * for different pieces.
 */
import AddPhotoAlternate from '@mui/icons-material/AddPhotoAlternateOutlined'
import { Button, MenuItem, TextField } from '@mui/material'
import { pickupGroupingOffered } from '../../instructions/word-chart/line-groups'
import { readingSwitches, stepStyleOptions } from '../../instructions/word-chart/step-styles'
import { stepSizeUnit } from '../../instructions/word-chart/word-chart'
import type { Piece } from '../../stitch/piece'
import { StitchIcon } from '../../stitch/stitch-icons'
import { CompactCheckboxRow } from '../../ui/controls/check-row'
import { SelectField } from '../../ui/controls/select-field'
import { translateKey } from '../../ui/language/language'
import type { PatternDocumentSettings } from '../settings/document-settings'
import { pageFormats } from '../settings/page-format'
import { pickShopLogo } from '../settings/shop-logo'
import { ChoiceRow, Section } from './dialog-rows'
import type { ChangeSettings, MakerDetails } from './dialog-rules'
import { FilePicture } from './part-pictures'
import styles from './pattern-document-dialog.module.css'

/**
 * `change` takes only the fields that differ. The dialog spreads them over its current settings,
 * so a section must not send back fields it did not mean to alter.
 */
interface SettingsProps {
  readonly settings: PatternDocumentSettings
  readonly change: ChangeSettings
}

/** The options of the weaving instructions. */
export function WordChartSection({ settings, change, piece }: SettingsProps & { readonly piece: Piece }) {
  // A row stands for a pair of `tutorialStyle` and `isTubular`. Both must match for the row to be
  // on, and a choice writes both in one change, so the settings never hold the style of one row
  // with the tubular flag of another in between.
  const options = stepStyleOptions(piece)
  return (
    <Section title={translateKey('export.word_chart_section')}>
      <b>{translateKey('export.tutorial_style_label')}</b>
      {options.map(({ name, description, icon, tutorialStyle, isTubular }) => (
        <ChoiceRow
          key={name}
          group="tutorial-style"
          title={name}
          subtitle={description}
          isOn={tutorialStyle === settings.tutorialStyle && isTubular === settings.isTubular}
          onChange={() => change({ tutorialStyle, isTubular })}
          picture={<StitchIcon name={icon} sx={{ fontSize: 28, placeSelf: 'center' }} />}
        />
      ))}
      {readingSwitches(piece, settings.tutorialStyle).map(({ field, label, isInverted = false }) => {
        // This switch gets no checkbox, because `writeInstructions` generates the steps with
        // `brickStartFromBottom` set to false whatever the settings say.
        if (field === 'brickStartFromBottom') return null
        // An inverted switch shows the opposite of its stored field: with `isInverted` true, a
        // stored true gives `true !== true`, an empty box. Clicking negates the stored value,
        // which flips the box in both cases, so the handler need not know about the inversion.
        return (
          <CompactCheckboxRow
            key={field}
            label={label}
            value={settings[field] !== isInverted}
            onChanged={() => change({ [field]: !settings[field] })}
          />
        )
      })}
      <StepSize settings={settings} change={change} piece={piece} />
      <ChoiceRow
        title={translateKey('word_chart.classic_reading_mode')}
        subtitle={translateKey('word_chart.classic_reading_mode_subtitle')}
        isOn={settings.classicReadingMode}
        onChange={(classicReadingMode) => change({ classicReadingMode })}
      />
      {pickupGroupingOffered(piece) && (
        <ChoiceRow
          title={translateKey('word_chart.pickup_grouping')}
          subtitle={translateKey('word_chart.pickup_grouping_subtitle')}
          isOn={settings.pickupGrouping}
          onChange={(pickupGrouping) => change({ pickupGrouping })}
        />
      )}
    </Section>
  )
}

/**
 * Stores the step size as a plain number from 0 to 5, where 0 means no limit. The unit of the
 * piece changes only the label, never the stored value.
 */
function StepSize({ settings, change, piece }: SettingsProps & { readonly piece: Piece }) {
  const unit = stepSizeUnit(piece)
  const labelOf = (size: number) => {
    if (size === 0) return translateKey('export.step_size_unlimited')
    const beads = size === 1 ? '1_bead' : `${size}_beads`
    // With a unit of 2, size 3 reads "6". With a unit of 1, size 3 looks up
    // `export.step_size_3_beads` and size 1 the singular `export.step_size_1_bead`, so a further
    // size in the list below needs its own translation.
    return unit > 1 ? String(size * unit) : translateKey(`export.step_size_${beads}`)
  }
  // The chosen value passes through `Number`, so that the settings keep a number that equals the
  // numeric values of the menu items.
  return (
    <SelectField
      fullWidth
      sx={{ marginBlock: 1.5 }}
      label={translateKey('export.step_size_label')}
      helperText={translateKey('export.step_size_helper')}
      value={settings.stepSize}
      onChange={(event) => change({ stepSize: Number(event.target.value) })}
    >
      {[0, 1, 2, 3, 4, 5].map((size) => (
        <MenuItem key={size} value={size}>
          {labelOf(size)}
        </MenuItem>
      ))}
    </SelectField>
  )
}

/**
 * Held apart from the settings, since the notes live in a store shared with the editor and the
 * rest in the dialog's own state. `change` hides that split from the sections.
 */
interface MakerDetailsProps {
  readonly details: MakerDetails
  readonly change: (changes: Partial<MakerDetails>) => void
}

export function NotesSection({ details, change }: MakerDetailsProps) {
  // An emptied field reports an empty string here, not null. The text stays exactly as typed while
  // the dialog is open; trimming and turning blank notes into null wait until `generate`.
  return (
    <Section title={translateKey('export.notes_section')}>
      <TextField
        multiline
        fullWidth
        minRows={4}
        sx={{ marginTop: 1 }}
        label={translateKey('export.notes_label')}
        placeholder={translateKey('export.notes_hint')}
        value={details.notes ?? ''}
        onChange={(event) => change({ notes: event.target.value })}
        slotProps={{ htmlInput: { dir: 'auto' } }}
      />
      <p className={styles.helper}>{translateKey('export.notes_helper')}</p>
    </Section>
  )
}

/**
 * Pairs a field of the maker details with the middle of its translation keys: `shopName` goes with
 * `export.shop_name_label` and `export.shop_name_hint`. `as const` keeps the literal types,
 * without which `details[field]` would not type-check.
 */
const brandingFields = [
  ['shopName', 'shop_name'],
  ['creatorName', 'creator_name'],
  ['contactInfo', 'contact_info'],
] as const

export function BrandingSection({ details, change }: MakerDetailsProps) {
  const { logoImage } = details
  const chooseLogo = async () => {
    const logo = await pickShopLogo()
    // Without a picked file the present logo stays. Nothing in this section removes a logo; the
    // dialog's reset does that by setting `logoImage` to null.
    if (logo) change({ logoImage: logo })
  }
  // Unlike the notes, an emptied branding field is stored as null at once, and null is shown as an
  // empty string so that the text field stays controlled.
  return (
    <Section title={translateKey('export.branding_section')}>
      <div className={styles.fields}>
        {brandingFields.map(([field, key]) => (
          <TextField
            key={field}
            label={translateKey(`export.${key}_label`)}
            placeholder={translateKey(`export.${key}_hint`)}
            value={details[field] ?? ''}
            onChange={(event) => change({ [field]: event.target.value || null })}
            slotProps={{ htmlInput: { dir: 'auto' } }}
          />
        ))}
        <div className={styles.logo}>
          <Button variant="outlined" startIcon={<AddPhotoAlternate />} onClick={chooseLogo}>
            {translateKey(logoImage ? 'export.change_logo_button' : 'export.add_logo_button')}
          </Button>
          {logoImage && <FilePicture file={logoImage} />}
        </div>
      </div>
    </Section>
  )
}

export function FormattingSection({ settings, change }: SettingsProps) {
  // The paper rows compare widths instead of objects, so a page format that is an equal copy of
  // the listed one still counts as chosen. This relies on the two formats differing in width. A
  // choice stores the whole format, not its name.
  return (
    <Section title={translateKey('export.formatting_section')}>
      <b>{translateKey('export.paper_size_label')}</b>
      {(['letter', 'a4'] as const).map((name) => (
        <ChoiceRow
          key={name}
          group="paper-size"
          title={translateKey(`export.paper_${name}`)}
          subtitle={translateKey(`export.paper_${name}_size`)}
          isOn={settings.pageFormat.width === pageFormats[name].width}
          onChange={() => change({ pageFormat: pageFormats[name] })}
        />
      ))}
      <ChoiceRow
        title={translateKey('export.color_print_title')}
        subtitle={translateKey('export.color_print_subtitle')}
        isOn={settings.colorPrint}
        onChange={(colorPrint) => change({ colorPrint })}
      />
      <ChoiceRow
        title={translateKey('export.page_numbers_title')}
        isOn={settings.includePageNumbers}
        onChange={(includePageNumbers) => change({ includePageNumbers })}
      />
    </Section>
  )
}

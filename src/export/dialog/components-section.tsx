/*
 * Renders the switches that decide what the exported document contains, with finer options nested
 * below the grid and metadata switches. It keeps no settings itself: values are read from the
 * settings inside the pattern, and each control passes a partial change to `change`, so a control
 * moves only once the parent hands down a new pattern. Written metadata takes a separate way,
 * through its own callback. The one costly step, working out sheets with readable letters, runs on
 * a deferred copy of the pattern so that the controls stay responsive.
 */
import ArrowUpward from '@mui/icons-material/ArrowUpward'
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import { Button } from '@mui/material'
import { useDeferredValue, useMemo } from 'react'
import { layoutOf, pieceKind } from '../../stitch/piece'
import { starPinCount } from '../../stitch/star-layout'
import { Press } from '../../ui/controls/press'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { patternArea } from '../document/sheet-flow'
import type { PrintedPattern } from '../pages/pattern-page'
import { readableTilesFor } from '../pages/pattern-pages'
import { gridPagesAllowed, type WrittenMetadata } from '../settings/document-metadata'
import { type PatternDocumentSettings, type SheetTiles, starViews } from '../settings/document-settings'
import { ChoiceRow, Group, Section, Segments } from './dialog-rows'
import {
  type ChangeSettings,
  type DocumentDialogInput,
  type StarViewNames,
  toggledView,
} from './dialog-rules'
import { MetadataEditor } from './metadata-editor'
import {
  CompactPicture,
  FactsPicture,
  FilePicture,
  MaterialsPicture,
  PagePicture,
  PiecePicture,
  StepsPicture,
} from './part-pictures'
import styles from './pattern-document-dialog.module.css'

interface ComponentsSectionProps {
  readonly input: DocumentDialogInput
  readonly pattern: PrintedPattern
  readonly change: ChangeSettings
  /**
   * The editor gets this as the original to compare with `writtenMetadata`, which is also what the
   * small picture shows.
   */
  readonly metadata: WrittenMetadata
  readonly writtenMetadata: WrittenMetadata
  readonly onWriteMetadata: (metadata: WrittenMetadata) => void
}

/** The settings that are a single switch. */
type SwitchName = {
  /**
   * Maps a boolean setting to its own name and others to never, which the index below drops. So
   * `includeGridImage` can be passed to `row`, but the number `gridPageCount` cannot.
   */
  [Key in keyof PatternDocumentSettings]: PatternDocumentSettings[Key] extends boolean ? Key : never
}[keyof PatternDocumentSettings]

export function ComponentsSection({
  input,
  pattern,
  change,
  metadata,
  writtenMetadata,
  onWriteMetadata,
}: ComponentsSectionProps) {
  const { settings, piece, materials } = pattern
  // `key` is the middle of the translation keys: 'thumbnail' reads export.thumbnail_title and
  // export.thumbnail_subtitle. A row that passes `missing` also needs an _unavailable text. Such a
  // row is disabled, but its stored setting is left alone, so it may still appear ticked.
  const row = (field: SwitchName, key: string, picture?: React.ReactNode, missing = false) => (
    <ChoiceRow
      title={translateKey(`export.${key}_title`)}
      subtitle={missing ? translateKey(`export.${key}_unavailable`) : translateKey(`export.${key}_subtitle`)}
      isOn={settings[field]}
      disabled={missing}
      onChange={(isOn) => change({ [field]: isOn })}
      picture={picture}
    />
  )
  // Nested options are removed while their parent switch is off, but their settings keep their
  // values and return with it.
  return (
    <Section title={translateKey('export.components_section')}>
      {row('includeGridImage', 'grid_image', <PagePicture pattern={pattern} />)}
      {settings.includeGridImage && (
        <div className={styles.inner}>
          {row('showGridSidebar', 'show_grid_sidebar')}
          {row('showStartBeadMarker', 'show_start_bead_marker')}
          {pieceKind(piece) === 'star' && (
            <StarViews pattern={pattern} names={input.viewNames} change={change} />
          )}
          <GridPages pattern={pattern} change={change} />
          <GridTurn settings={settings} change={change} />
        </div>
      )}
      {row('includeWordChart', 'word_chart', <StepsPicture />)}
      {row('compactWordChart', 'compact_word_chart', <CompactPicture />)}
      {row('includeThumbnail', 'thumbnail', <PiecePicture piece={piece} />)}
      {row(
        'include3dPreview',
        '3d_preview',
        input.preview3d && <FilePicture file={input.preview3d} />,
        !input.preview3d,
      )}
      {row('includeBeadList', 'bead_list', <MaterialsPicture materials={materials} />)}
      {row('includeMetadata', 'metadata', <FactsPicture metadata={writtenMetadata} />)}
      {settings.includeMetadata && (
        <div className={styles.inner}>
          <MetadataEditor original={metadata} written={writtenMetadata} onWrite={onWriteMetadata} />
        </div>
      )}
      {row('showBeadLetters', 'show_bead_letters')}
      {row('hideEmptyCells', 'hide_empty_cells')}
      {row('hideDimensions', 'hide_dimensions')}
      {row('useBeadImages', 'use_bead_images', undefined, !input.beadImagesAvailable)}
    </Section>
  )
}

interface PartProps {
  readonly pattern: PrintedPattern
  readonly change: ChangeSettings
}

function StarViews({ pattern, names, change }: PartProps & { readonly names: StarViewNames }) {
  const { piece, settings } = pattern
  const squares = starPinCount(layoutOf(piece).variant)
  // The view of the sixth square is dropped unless the star has six; the others keep the order of
  // `starViews`.
  const offered = starViews.filter((view) => view !== 'warpedSquare6' || squares === 6)
  // These are toggles, so several views can be on at once. Pressing the only chosen view selects
  // the front instead; if that view is the front, nothing changes.
  return (
    <Group
      title={translateKey('export.star_views_title')}
      subtitle={translateKey('export.star_views_subtitle')}
    >
      <div className={styles.chips}>
        {offered.map((view) => (
          <Press
            key={view}
            aria-pressed={settings.starViews.includes(view)}
            onClick={() => change({ starViews: toggledView(settings.starViews, view) })}
          >
            {names[view]}
          </Press>
        ))}
      </div>
    </Group>
  )
}

/**
 * For example, 3 across and 2 down make 6 sheets.
 */
const sheetCount = (tiles: SheetTiles) => tiles.across * tiles.down

function GridPages({ pattern, change }: PartProps) {
  const { piece, settings } = pattern
  // When this is false, a single page can still be chosen; only the counts 2 to 4 are disabled.
  const isAllowed = gridPagesAllowed(piece)
  const title = translateKey('export.grid_pages_title')
  const { readableTiles: chosen } = settings
  // The first render gets null, so the dialog can appear before the tiles are worked out. After a
  // change this value lags behind `pattern` for a moment, so the offer may briefly belong to the
  // previous settings.
  const shown = useDeferredValue(pattern, null)
  const offered = useMemo(() => {
    if (!shown) return null
    // Clears the tiles in a copy, so the offer does not depend on whether it has been taken and
    // the button can stay to switch it off again.
    const withoutTiles = { ...shown, settings: { ...shown.settings, readableTiles: null } }
    return readableTilesFor(withoutTiles, patternArea(shown.settings.pageFormat))
  }, [shown])
  // Page count and readable tiles exclude each other on screen: with tiles chosen, no segment is
  // marked. Choosing a segment clears the tiles, and index 2 stores a count of 3. The button
  // leaves the count untouched, so switching the tiles off brings the earlier count back.
  return (
    <Group
      title={title}
      subtitle={translateKey(isAllowed ? 'export.grid_pages_subtitle' : 'export.grid_pages_unsupported')}
    >
      <Segments
        label={title}
        chosen={chosen ? null : settings.gridPageCount - 1}
        onChoose={(index) => change({ gridPageCount: index + 1, readableTiles: null })}
        options={[1, 2, 3, 4].map((count) => ({
          label:
            count === 1
              ? translateKey('export.grid_pages_1')
              : `${count} ${translateKey('export.grid_pages_n')}`,
          disabled: count > 1 && !isAllowed,
        }))}
      />
      {offered && (
        <p className={`${styles.information} ${styles.offer}`}>
          <InfoOutlined />
          <span>{translateKey('export.small_letters')}</span>
          <Button
            variant={chosen ? 'contained' : 'outlined'}
            aria-pressed={chosen !== null}
            onClick={() => change({ readableTiles: chosen ? null : offered })}
          >
            {fillPlaceholders(translateKey('export.readable_pages'), { count: sheetCount(offered) })}
          </Button>
        </p>
      )}
    </Group>
  )
}

function GridTurn({ settings, change }: { settings: PatternDocumentSettings; change: ChangeSettings }) {
  const title = translateKey('export.rotation_title')
  // The options are listed by number of turns, so the index is the stored value itself: index 3
  // means 270 degrees.
  return (
    <Group title={title} subtitle={translateKey('export.rotation_subtitle')}>
      <Segments
        label={title}
        chosen={settings.rotationQuarterTurns}
        onChoose={(rotationQuarterTurns) => change({ rotationQuarterTurns })}
        options={[0, 1, 2, 3].map((turns) => ({
          label: (
            <>
              <ArrowUpward style={{ rotate: `${90 * turns}deg` }} />
              {90 * turns}°
            </>
          ),
        }))}
      />
    </Group>
  )
}

/*
 * Draws the palette as a strip that scrolls, with buttons in front of the colours for a new
 * design, the bead picker, the options and, where a playlist is set, the videos. Each colour reads
 * the stores itself, and a tap on it either completes a waiting swap or merge or takes the colour
 * in hand. A long press opens the picker to replace the colour. When the picker sends the user to
 * the inventory, its settings are kept in a module variable, which outlives the strip and lets the
 * picker open again on return.
 */
import AddBox from '@mui/icons-material/AddBoxOutlined'
import PaletteIcon from '@mui/icons-material/PaletteOutlined'
import PlayArrow from '@mui/icons-material/PlayArrow'
import Tune from '@mui/icons-material/Tune'
import { type ReactNode, useEffect, useRef } from 'react'
import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import { perObject } from '../../basics/per-object'
import type { PickerOpening } from '../../bead-picker/picker-state'
import { beadCodeBadge, beadLabel } from '../../colour/bead-labels'
import { letterTable } from '../../colour/bead-letters'
import { colorDatabase } from '../../colour/colour-database'
import { colorOrderHolder } from '../../colour/colour-order'
import { paletteProvider, removePaletteColor, setCurrentColour } from '../../colour/palette/palette-state'
import { openPlaylist } from '../../community/showcase/playlist-button'
import { readCompactPattern } from '../../model/compact-pattern'
import { tutorialPlaylistId } from '../../services/feature-switches'
import { Press, type PressProps } from '../../ui/controls/press'
import { ScrollStrip } from '../../ui/controls/scroll-strip'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { pushNamedRoute } from '../../ui/navigation'
import { pageVisit } from '../../ui/page-memory'
import { isPhoneInLandscape } from '../../ui/screen-shape'
import { useStore } from '../../ui/use-store'
import { replaceColor } from '../state/colour-edits'
import { showColorCodeOnPalette, showLetterOnPalette } from '../state/display-switches'
import { gridProvider } from '../state/grid-store'
import { currentDesignProvider } from '../state/open-design'
import { paletteEditProvider, pickPaletteColour, startPaletteOperation } from '../state/palette-edit-store'
import { setEyeDropperMode } from '../state/tool-modes'
import styles from './colour-strip.module.css'
import { PaletteChip } from './palette-chip'
import { PaletteEditMenu, PaletteOptionsMenu } from './palette-menus'

/** The colours of the palette, with buttons for getting more of them. */
export function ColourStrip() {
  // The colours also serve as React keys below, so the palette must not hold the same colour
  // twice.
  const colours = useStore(paletteProvider, (palette) => palette.colours)
  const isLandscape = useStore(isPhoneInLandscape)
  const videos = tutorialPlaylistId()
  const chips = useRef<HTMLDivElement>(null)
  // Starts at the current count, so the first run of the effect does not scroll.
  const previousCount = useRef(colours.length)
  useEffect(() => {
    // Only a growing palette scrolls to its end. Going from 5 to 6 colours brings the sixth into
    // view, while going from 6 to 5 just records the new count.
    if (colours.length > previousCount.current) {
      chips.current!.lastElementChild!.scrollIntoView({ behavior: 'smooth', block: 'nearest' })
    }
    previousCount.current = colours.length
  }, [colours.length])
  // biome-ignore lint/correctness/useExhaustiveDependencies: rotating the phone changes the layout of the strip.
  useEffect(() => {
    // Brings the marked element back into view after the strip has turned between horizontal and
    // vertical. Nothing scrolls when no element carries the mark.
    chips.current!.querySelector('[data-mark]')?.scrollIntoView({ block: 'nearest', inline: 'nearest' })
  }, [isLandscape])
  // Runs when the strip is mounted, which is the moment the user is back on the page.
  useEffect(reopenPicker, [])

  return (
    <div className={styles.strip}>
      <ScrollStrip axis={isLandscape ? 'vertical' : 'horizontal'} arrows="none" inset={isLandscape ? 4 : 8}>
        <StripButton icon={<AddBox />} label={translateKey('toolbar.new')} onClick={openNewDesign} />
        <StripButton
          icon={<PaletteIcon />}
          label={translateKey('toolbar.colors')}
          onClick={() => openPicker({ initialColor: paletteProvider.getState().current || 0xff9c9a9b })}
        />
        <PaletteOptionsMenu
          button={(open) => (
            <StripButton
              icon={<Tune />}
              label={translateKey('toolbar.options')}
              aria-haspopup="menu"
              onClick={open}
            />
          )}
        />
        {videos && (
          <StripButton
            icon={<PlayArrow />}
            label={translateKey('toolbar.videos')}
            onClick={() => void openPlaylist(videos)}
          />
        )}
        <div ref={chips} className={styles.chips}>
          {colours.map((colour, index) => (
            <StripColour key={colour} colour={colour} place={index} />
          ))}
        </div>
      </ScrollStrip>
    </div>
  )
}

/**
 * The dialog module is imported on the first tap, so the strip can be drawn without it.
 */
const openNewDesign = oneDialogAtATime(async () => {
  const { openNewDesignDialog } = await import('../../new-design/new-design-dialog')
  await openNewDesignDialog()
})

const openPicker = oneDialogAtATime(async (opening: PickerOpening) => {
  const { showBeadColorPicker } = await import('../../bead-picker/bead-colour-picker')
  // Every result other than the inventory ends here, and nothing is kept for reopening.
  if ((await showBeadColorPicker(opening)) !== 'inventory') return
  // Must be set before the route changes, so that pageVisit still gives the visit of this page.
  // The copy keeps the place and the target of a replacement, and changes only the source.
  pickerToReopen = { opening: { ...opening, source: 'personal' }, visit: pageVisit() }
  pushNamedRoute('inventory')
})

/** Set when the user goes from the bead picker to the inventory. The picker opens again when they come back. */
let pickerToReopen: { readonly opening: PickerOpening; readonly visit: string } | null = null

/**
 * Opens the picker only in the visit in which it was left. In another visit the stored settings
 * are dropped unused.
 */
function reopenPicker(): void {
  if (pickerToReopen?.visit === pageVisit()) void openPicker(pickerToReopen.opening)
  // Cleared in both cases, so one trip to the inventory reopens the picker once at most. The
  // picker opened above cannot lose a new value here, because it sets one only after awaiting its
  // answer.
  pickerToReopen = null
}

interface StripButtonProps extends PressProps {
  readonly icon: ReactNode
  readonly label: string
}

/**
 * The remaining properties go to Press as they are, which is how onClick and aria-haspopup reach
 * it. The class name comes after them, so one that is passed in has no effect.
 */
function StripButton({ icon, label, ...button }: StripButtonProps) {
  return (
    <Press {...button} className={styles.button}>
      <span className={styles.label}>{label}</span>
      <span className={styles.icon}>{icon}</span>
    </Press>
  )
}

const beadsOfDesign = perObject(readCompactPattern)

/**
 * The place is the index in the palette, and the picker needs it to know which entry a replacement
 * concerns.
 */
function StripColour({ colour, place }: { colour: Argb; place: number }) {
  // The value is not used. The subscription redraws the colour when the database changes, so that
  // its label and code are worked out again.
  useStore(colorDatabase)
  // Selects a yes or no instead of the current colour itself, so the value changes only for the
  // colour that is put down and the one that is taken up.
  const isCurrent = useStore(paletteProvider, ({ current }) => current === colour)
  const isPending = useStore(paletteEditProvider, ({ firstSelectedColor }) => firstSelectedColor === colour)
  // While a swap or merge waits for its second colour, every actions menu is hidden, and a tap on
  // a colour can only answer it.
  const isPicking = useStore(paletteEditProvider, ({ pendingOperation }) => pendingOperation !== 'none')
  const design = useStore(currentDesignProvider)
  // Gives undefined both when no design is open and when the design has nothing stored about this
  // colour.
  const inDesign = (design && beadsOfDesign(design)?.colorInfo.get(colour)) ?? undefined
  const label = beadLabel(colour, inDesign)
  // The code is passed as a function, so it is worked out only when no letter is shown.
  const mark = useMark(colour, () => beadCodeBadge(colour, inDesign))

  const choose = () => {
    // True means that the tap was used up by the waiting operation. The colour in hand must then
    // stay as it was, so the rest is skipped.
    if (pickPaletteColour(colour)) return
    setCurrentColour(colour)
    setEyeDropperMode(false)
  }
  const replace = () => {
    // The colour is taken in hand before the picker opens, so it stays there even if the user
    // leaves the picker without a choice.
    setCurrentColour(colour)
    void openPicker({
      paletteIndex: place,
      replaceTarget: colour,
      replaceInDesign: replaceColor,
    })
  }
  return (
    <div className={styles.colour}>
      {!isEmptyBeadColor(colour) && !isPicking && (
        <PaletteEditMenu
          label={fillPlaceholders(translateKey('palette.actions'), { bead: label })}
          onReplace={replace}
          onSwap={() => startPaletteOperation('swap', colour)}
          onMerge={() => startPaletteOperation('merge', colour)}
          onRemove={() => removePaletteColor(colour)}
        />
      )}
      <PaletteChip
        colour={colour}
        label={label}
        mark={mark}
        isCurrent={isCurrent}
        isPending={isPending}
        onTap={choose}
        onLongPress={replace}
      />
    </div>
  )
}

/** The text on a colour: its letter, or else the code of the bead. */
function useMark(colour: Argb, code: () => ReturnType<typeof beadCodeBadge>) {
  const order = useStore(colorOrderHolder, ({ colorOrder }) => colorOrder)
  // Letters depend on the beads in the grid and on the colour order, so painting can change them.
  // A palette colour without a letter in the table gives undefined.
  const letter = useStore(gridProvider, ({ grid }) => letterTable(grid, order).get(colour))
  const showsLetters = useStore(showLetterOnPalette)
  const showsCodes = useStore(showColorCodeOnPalette)
  // With both switches on, the letter wins. A colour without a letter falls through to its code,
  // or to no mark when codes are switched off.
  if (showsLetters && letter) return letter
  return showsCodes ? code() : null
}

import AddBox from '@mui/icons-material/AddBoxOutlined'
import PaletteIcon from '@mui/icons-material/PaletteOutlined'
import Tune from '@mui/icons-material/Tune'
import { Box, ButtonBase, type ButtonBaseProps } from '@mui/material'
import { type ReactNode, useEffect, useRef } from 'react'
import { type Argb, isEmptyBeadColor } from '../../basics/argb'
import { perObject } from '../../basics/per-object'
import { beadCodeBadge, beadLabel } from '../../colour/bead-labels'
import { letterTable } from '../../colour/bead-letters'
import { colorDatabase } from '../../colour/colour-database'
import { colorOrderHolder } from '../../colour/colour-order'
import { paletteProvider, removePaletteColor, setCurrentColour } from '../../colour/palette/palette-state'
import type { PickerOpening } from '../../colour/picker/picker-state'
import { readCompactPattern } from '../../model/compact-pattern'
import { ScrollStrip } from '../../ui/controls/scroll-strip'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { useStore } from '../../ui/use-store'
import { replaceColorsBatch } from '../state/colour-edits'
import { showColorCodeOnPalette, showLetterOnPalette } from '../state/display-switches'
import { gridProvider } from '../state/grid-store'
import { currentDesignProvider } from '../state/open-design'
import { paletteEditProvider, pickPaletteColour, startPaletteOperation } from '../state/palette-edit-store'
import { setEyeDropperMode } from '../state/tool-modes'
import { PaletteChip } from './palette-chip'
import { PaletteEditMenu, PaletteOptionsMenu } from './palette-menus'

/** The colours at hand, and where more of them come from. */
export function ColourStrip() {
  const colours = useStore(paletteProvider, (palette) => palette.colours)
  const chips = useRef<HTMLDivElement>(null)
  const seen = useRef(colours.length)
  useEffect(() => {
    if (colours.length > seen.current) {
      chips.current!.lastElementChild!.scrollIntoView({ behavior: 'smooth', block: 'nearest' })
    }
    seen.current = colours.length
  }, [colours.length])

  return (
    <Box sx={{ height: 84, paddingTop: '2px' }}>
      <ScrollStrip arrows="none" inset={8}>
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
        <Box ref={chips} sx={{ display: 'flex' }}>
          {colours.map((colour, index) => (
            <StripColour key={colour} colour={colour} place={index} />
          ))}
        </Box>
      </ScrollStrip>
    </Box>
  )
}

const openNewDesign = oneDialogAtATime(async () => {
  const { openNewDesignDialog } = await import('../../stitch/new_design/new-design-dialog')
  await openNewDesignDialog()
})

const openPicker = oneDialogAtATime(async (opening: PickerOpening) => {
  const { showBeadColorPicker } = await import('../../colour/picker/bead-colour-picker')
  await showBeadColorPicker(opening)
})

interface StripButtonProps extends ButtonBaseProps {
  readonly icon: ReactNode
  readonly label: string
}

/** Its label takes two lines where a language needs them. */
function StripButton({ icon, label, ...button }: StripButtonProps) {
  return (
    <ButtonBase {...button} sx={{ flexDirection: 'column', width: 52, height: 80, borderRadius: 2 }}>
      <Box component="span" sx={{ flex: 1, display: 'grid', alignItems: 'end', paddingBottom: '2px' }}>
        <Box
          component="span"
          sx={{ fontSize: 11, fontWeight: 600, lineHeight: 1.15, textAlign: 'center', hyphens: 'auto' }}
        >
          {label}
        </Box>
      </Box>
      <Box
        component="span"
        sx={{
          display: 'grid',
          placeItems: 'center',
          width: 40,
          height: 40,
          borderRadius: '50%',
          background: (theme) => theme.palette.scheme.surfaceContainerHigh,
        }}
      >
        {icon}
      </Box>
    </ButtonBase>
  )
}

const beadsOfDesign = perObject(readCompactPattern)

function StripColour({ colour, place }: { colour: Argb; place: number }) {
  useStore(colorDatabase)
  const isCurrent = useStore(paletteProvider, ({ current }) => current === colour)
  const isPending = useStore(paletteEditProvider, ({ firstSelectedColor }) => firstSelectedColor === colour)
  const isPicking = useStore(paletteEditProvider, ({ pendingOperation }) => pendingOperation !== 'none')
  const design = useStore(currentDesignProvider)
  const inDesign = (design && beadsOfDesign(design)?.colorInfo.get(colour)) ?? undefined
  const label = beadLabel(colour, inDesign)
  const mark = useMark(colour, () => beadCodeBadge(colour, inDesign))

  const choose = () => {
    if (pickPaletteColour(colour)) return
    setCurrentColour(colour)
    setEyeDropperMode(false)
  }
  const replace = () => {
    setCurrentColour(colour)
    void openPicker({
      paletteIndex: place,
      replaceTarget: colour,
      replaceInDesign: (target, bead) => replaceColorsBatch(new Map([[target, bead]])),
    })
  }
  return (
    <Box sx={{ display: 'flex', flexDirection: 'column', justifyContent: 'flex-end', height: 80 }}>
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
    </Box>
  )
}

/** A letter says more than a code. */
function useMark(colour: Argb, code: () => ReturnType<typeof beadCodeBadge>) {
  const order = useStore(colorOrderHolder, ({ colorOrder }) => colorOrder)
  const letter = useStore(gridProvider, ({ grid }) => letterTable(grid, order).get(colour))
  const showsLetters = useStore(showLetterOnPalette)
  const showsCodes = useStore(showColorCodeOnPalette)
  if (showsLetters && letter) return letter
  return showsCodes ? code() : null
}

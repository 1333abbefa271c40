/*
 * Turns three wheels into one choice of bead size. The entries on offer and the current bead size
 * give a selection, from which each wheel takes its names and its place. A turned wheel reports an
 * index, which is translated back into an entry and handed to the parent. The choice itself is not
 * kept here, so the parent has to pass the new bead size back in before the wheels agree with it.
 */
import { Box } from '@mui/material'
import { useSyncExternalStore } from 'react'
import { watchSignedInUser } from '../platform/cloud/session'
import { partnerBrandVisible } from '../services/feature-switches'
import {
  beadSizeSelection,
  pickEntryForBrand,
  pickEntryForShape,
} from '../stitch/bead-size/bead-size-selection'
import {
  type BeadSizeEntry,
  beadBrandNames,
  beadShapes,
  type DesignBeadSize,
  designBeadSizeFromEntry,
  offeredBuiltInBeadSizes,
} from '../stitch/bead-size/bead-sizes'
import { HorizontalWheelPicker } from '../ui/controls/wheel-picker'
import { translateKey } from '../ui/language/language'
import { BeadShapeSwatch } from './bead-shape-swatch'

interface BeadSizeChooserProps {
  readonly currentBeadSize: DesignBeadSize
  readonly onChanged: (beadSize: DesignBeadSize) => void
}

/** Three wheels for the bead of a design: brand, size and shape. */
export function BeadSizeChooser({ currentBeadSize, onChanged }: BeadSizeChooserProps) {
  // The subscription renders the wheels again when the switch changes along with the signed-in
  // user, so the offered brands can change while the chooser is open.
  const entries = offeredBuiltInBeadSizes(useSyncExternalStore(watchSignedInUser, partnerBrandVisible))
  const selection = beadSizeSelection(entries, currentBeadSize)
  // These names must stand in the order of `beadShapes`, because the caption, the wheel and the
  // swatches all share its indexes.
  const shapeNames = [translateKey('new_grid_dialog.delica'), translateKey('new_grid_dialog.seed_bead')]
  // `sizes.indexOf(entry)` compares by identity, so `entry` has to be the very object that `sizes`
  // contains. An equal copy would give -1.
  const { entry, brands, brand, sizes, shape } = selection
  // An entry that is already in use is not reported, so the parent gets no change that changes
  // nothing.
  const choose = (picked: BeadSizeEntry) => {
    if (picked.id !== currentBeadSize.entryId) onChanged(designBeadSizeFromEntry(picked))
  }
  return (
    <Box sx={{ display: 'flex', justifyContent: 'center', alignItems: 'flex-end', gap: 1 }}>
      <NameWheel
        caption={translateKey('new_grid_dialog.bead_brand')}
        names={brands.map((brandId) => beadBrandNames[brandId])}
        chosen={brands.indexOf(brand)}
        itemExtent={64}
        visibleItems={1}
        onChosen={(index) => choose(pickEntryForBrand(entries, selection, brands[index]))}
      />
      <NameWheel
        caption={translateKey('new_grid_dialog.bead_size')}
        names={sizes.map(({ label }) => label)}
        chosen={sizes.indexOf(entry)}
        itemExtent={38}
        visibleItems={3}
        onChosen={(index) => choose(sizes[index])}
      />
      <NameWheel
        caption={`${translateKey('new_grid_dialog.bead_shape')}: ${shapeNames[beadShapes.indexOf(shape)]}`}
        label={translateKey('new_grid_dialog.bead_shape')}
        names={shapeNames}
        chosen={beadShapes.indexOf(shape)}
        itemExtent={36}
        visibleItems={3}
        itemBuilder={(index, isChosen) => <BeadShapeSwatch shape={beadShapes[index]} chosen={isChosen} />}
        onChosen={(index) => choose(pickEntryForShape(entries, selection, beadShapes[index]))}
      />
    </Box>
  )
}

interface NameWheelProps
  extends Pick<
    Parameters<typeof HorizontalWheelPicker>[0],
    'caption' | 'label' | 'itemExtent' | 'visibleItems' | 'itemBuilder'
  > {
  readonly names: readonly string[]
  readonly chosen: number
  readonly onChosen: (place: number) => void
}

/**
 * The wheel only knows numbers, so the names become the places 0 to length - 1 and the map gives
 * each place its text: three names give the range 0 to 2. The list needs at least one name, since
 * an empty one would give a maximum of -1.
 */
function NameWheel({ names, chosen, onChosen, ...wheel }: NameWheelProps) {
  return (
    <HorizontalWheelPicker
      {...wheel}
      min={0}
      max={names.length - 1}
      step={1}
      value={chosen}
      valueLabels={new Map(names.entries())}
      onChanged={onChosen}
    />
  )
}

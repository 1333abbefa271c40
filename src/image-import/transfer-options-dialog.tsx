/*
 * Asks for the number of colours, the source of the beads and the matching method before a tracing
 * photograph is converted. The choices live in the state of the dialog and leave it only through
 * the button, which closes the dialog with all three. Closing it in another way gives undefined,
 * which the caller takes as cancelling. The numbers of beads are counted again in each render, so
 * that they follow changes in the stores.
 */
import Balance from '@mui/icons-material/Balance'
import Bolt from '@mui/icons-material/Bolt'
import HighQuality from '@mui/icons-material/HighQuality'
import Lightbulb from '@mui/icons-material/LightbulbOutlined'
import ThumbUp from '@mui/icons-material/ThumbUpOutlined'
import WarningAmber from '@mui/icons-material/WarningAmber'
import { Button, DialogContentText, Radio, Slider } from '@mui/material'
import { type ReactNode, useId, useState } from 'react'
import { colorDatabase, registerBuiltInBeadColours } from '../colour/colour-database'
import {
  type PhotoColorSource,
  photoColorSources,
  publishedStock,
  sourceColours,
} from '../colour/colour-sources'
import { paletteProvider } from '../colour/palette/palette-state'
import { offeredColourSources } from '../services/feature-switches'
import { translateKey } from '../ui/language/language'
import { DialogFrame } from '../ui/messages/dialog-frame'
import { openDialog } from '../ui/messages/dialogs'
import { useStore } from '../ui/use-store'
import { type QuantizationAlgorithm, quantizationAlgorithms } from './colour-quantisers'
import styles from './transfer-options-dialog.module.css'
import type { ImageTransferOptions } from './transfer-to-grid'

/** Asks how to convert the tracing photograph to beads. Resolves to undefined when cancelled. */
export async function askTransferOptions(): Promise<ImageTransferOptions | undefined> {
  // Awaited before the dialog opens, so that its first render counts the beads after the built-in
  // colours are registered.
  await registerBuiltInBeadColours()
  return openDialog<ImageTransferOptions>((close) => <TransferOptionsDialog onClose={close} />)
}

const text = (name: string) => translateKey(`image_transfer.${name}`)

/** The text keys of sources with texts of their own. All others are makers of beads, shown by name. */
const textsOfSource: Partial<Record<PhotoColorSource, string>> = {
  miyuki: 'full_miyuki',
  colorPalette: 'color_palette',
  inventory: 'inventory',
}

/**
 * Warnings for sources that the user fills and that may therefore hold few beads. A source without
 * an entry gives no warning, however few colours it has.
 */
const fewColours: Partial<Record<PhotoColorSource, string>> = {
  colorPalette: 'warning_palette_few',
  inventory: 'warning_inventory_few',
}

/**
 * The order of the entries is the order of the options in the dialog. The type demands an entry
 * for each algorithm, so a new one does not compile until it has an icon and a description here.
 */
const methods: Readonly<Record<QuantizationAlgorithm, { icon: ReactNode; description: string }>> = {
  fast: { icon: <Bolt />, description: 'Best for simple patterns with few colors. Fastest processing.' },
  balanced: {
    icon: <Balance />,
    description: 'Good balance of speed and quality. Recommended for most images.',
  },
  accurate: {
    icon: <HighQuality />,
    description: 'Highest quality color matching. Best for photos with gradients.',
  },
}

function TransferOptionsDialog({ onClose }: { onClose: (options?: ImageTransferOptions) => void }) {
  // The returned values are not needed. The calls make the dialog render again when a store
  // changes, and sourceColours is then asked anew.
  useStore(colorDatabase)
  useStore(publishedStock)
  useStore(paletteProvider)
  // Always a whole number, although the slider moves in steps of 48 / 45. Its 46 positions from 2
  // to 50 are cut to whole numbers: position 14 is 16.93 and gives 16, position 15 is 18 and gives
  // 18, so 17 is skipped. The tiny addition in the handler keeps a sum such as 17.9999999999 from
  // being cut to 17.
  const [targetColorCount, setCount] = useState(10)
  const [source, setSource] = useState<PhotoColorSource>('miyuki')
  const [algorithm, setAlgorithm] = useState<QuantizationAlgorithm>('accurate')
  const countId = useId()
  // Belongs to the chosen source. If that source becomes empty while the dialog is open, this is 0
  // and the button is disabled, so no empty palette is sent from here.
  const count = sourceColours(source).length
  // False from 5 beads on, and undefined for a source without a warning text; neither shows the
  // box. An inventory of 4 beads shows it, and so does an empty one.
  const warning = count < 5 && fewColours[source]
  return (
    <DialogFrame
      title={text('title')}
      onClose={() => onClose()}
      actions={
        <Button
          variant="contained"
          disabled={count === 0}
          onClick={() => onClose({ targetColorCount, source, algorithm })}
        >
          {text('analyze_image')}
        </Button>
      }
    >
      <DialogContentText sx={{ fontSize: 14 }}>{text('description')}</DialogContentText>
      <div id={countId}>
        {text('number_of_colors')}: <b>{targetColorCount}</b>
      </div>
      <Slider
        aria-labelledby={countId}
        min={2}
        max={50}
        step={48 / 45}
        value={targetColorCount}
        onChange={(_, value) => setCount(Math.trunc((value as number) + 1e-9))}
        sx={{ width: 'auto', marginInline: 1.5 }}
      />
      <CountTip count={targetColorCount} />
      <h3 className={styles.heading}>{text('color_palette_section')}</h3>
      <div role="radiogroup" aria-label={text('color_palette_section')}>
        {offeredColourSources().map((offered) => {
          const beads = sourceColours(offered).length
          // Undefined for a maker of beads. Its title is then the name from photoColorSources, and
          // its details fall back to the subtitle of "full_miyuki".
          const texts = textsOfSource[offered]
          const title = texts ? text(`${texts}_title`) : photoColorSources[offered]
          return (
            <Option
              key={offered}
              title={`${title} (${beads} ${text('colors_suffix')})`}
              details={text(`${texts ?? 'full_miyuki'}_subtitle`)}
              isChosen={offered === source}
              disabled={beads === 0}
              onChoose={() => setSource(offered)}
            />
          )
        })}
      </div>
      {warning && (
        <p className={styles.box} data-tone="orange">
          <WarningAmber />
          {text(warning)}
        </p>
      )}
      <h3 className={styles.heading}>{text('algorithm_section')}</h3>
      <div role="radiogroup" aria-label={text('algorithm_section')} className={styles.methods}>
        {(Object.keys(methods) as QuantizationAlgorithm[]).map((offered) => (
          <Option
            key={offered}
            icon={methods[offered].icon}
            title={quantizationAlgorithms[offered]}
            details={methods[offered].description}
            isChosen={offered === algorithm}
            onChoose={() => setAlgorithm(offered)}
          />
        ))}
      </div>
    </DialogFrame>
  )
}

function CountTip({ count }: { readonly count: number }) {
  // Both limits belong to the lower group: 5 is still blue, 6 to 15 are green, and 16 is the first
  // purple one.
  const [name, icon, tone] =
    count <= 5
      ? ['tip_fast', <Lightbulb key="" />, 'blue']
      : count <= 15
        ? ['tip_balanced', <ThumbUp key="" />, 'green']
        : ['tip_accurate', <HighQuality key="" />, 'purple']
  return (
    <p className={styles.box} data-tone={tone}>
      {icon}
      {text(name as string)}
    </p>
  )
}

interface OptionProps {
  readonly icon?: ReactNode
  readonly title: string
  readonly details: string
  readonly isChosen: boolean
  readonly disabled?: boolean
  readonly onChoose: () => void
}

/**
 * Keeps no state of its own. The parent compares each option with its chosen value, so choosing
 * one clears the others in the next render. The label encloses the radio button, so a click on the
 * icon or the text chooses it too.
 */
function Option({ icon, title, details, isChosen, disabled = false, onChoose }: OptionProps) {
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the radio button is the control.
    <label className={styles.option} data-disabled={disabled}>
      <Radio checked={isChosen} disabled={disabled} onChange={onChoose} />
      {icon}
      <span>
        {title}
        <small>{details}</small>
      </span>
    </label>
  )
}

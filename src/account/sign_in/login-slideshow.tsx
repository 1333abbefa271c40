import { Box } from '@mui/material'
import { useEffect, useState } from 'react'
import { assetAddress } from '../../platform/assets'
import { startAutoAdvance } from '../../ui/controls/auto-advance'

const backgroundImages = ['folded', 'necklace', 'kite', 'triangle', 'bracelet', 'ring', 'anklet', 'brooch']

/** Four seconds at rest, and one at each end to come and to go. */
const secondsPerPicture = 6

/** Bead jewellery, picture after picture, behind whatever lies over it. */
export function LoginSlideshow() {
  const [step, setStep] = useState(0)
  useEffect(() => startAutoAdvance(secondsPerPicture, () => setStep((before) => before + 1)), [])

  // The last picture stays below while the new one appears; the next one loads in time.
  const steps = [step - 1, step, step + 1].filter((one) => one >= 0)
  return (
    <Box aria-hidden sx={{ position: 'fixed', inset: 0, background: '#1c1428' }}>
      {steps.map((one) => {
        const name = backgroundImages[one % backgroundImages.length]
        return <Slide key={name} name={name} shown={one <= step} layer={one - step + 1} />
      })}
      <Box sx={{ ...cover, zIndex: 3, background: `linear-gradient(${shade.join()})` }} />
    </Box>
  )
}

const cover = { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' } as const

/** On a phone the piece lies above the form, and the cloth below it fades into the dark. */
const aboveForm = {
  '@media (max-width: 799px) and (min-aspect-ratio: 2 / 5) and (max-aspect-ratio: 3 / 5)': {
    height: '80%',
    maskImage: 'linear-gradient(#000 70%, transparent)',
  },
}

const shade = ['rgb(0 0 0 / 0.4)', 'rgb(0 0 0 / 0.5)', 'rgb(0 0 0 / 0.6)']

function Slide({ name, shown, layer }: { name: string; shown: boolean; layer: number }) {
  const [missing, setMissing] = useState(false)
  const sx = { ...cover, zIndex: layer, opacity: shown ? 1 : 0, transition: 'opacity 1s' }
  return missing ? (
    <Box sx={{ ...sx, background: 'linear-gradient(135deg, #d1c4e9, #ce93d8, #b39ddb)' }} />
  ) : (
    <Box
      component="img"
      alt=""
      src={assetAddress(`assets/ai_categories/${name}.jpg`)}
      onError={() => setMissing(true)}
      sx={{ ...sx, ...aboveForm }}
    />
  )
}

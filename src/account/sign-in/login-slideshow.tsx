import { Box } from '@mui/material'
import { useEffect, useState } from 'react'
import { assetAddress } from '../../platform/assets'
import { startAutoAdvance } from '../../ui/controls/auto-advance'

const backgroundImages = ['folded', 'necklace', 'kite', 'triangle', 'bracelet', 'ring', 'anklet', 'brooch']

/** Four seconds at rest, plus one second each for fading in and out. */
const secondsPerPicture = 6

/** A slideshow of bead jewellery as the background of the page. */
export function LoginSlideshow() {
  const [step, setStep] = useState(0)
  useEffect(() => startAutoAdvance(secondsPerPicture, () => setStep((before) => before + 1)), [])

  return (
    <Box aria-hidden sx={{ position: 'fixed', inset: 0, background: '#1c1428' }}>
      {([-1, 0, 1] as const).map((place) => {
        const name = backgroundImages[(step + place) % backgroundImages.length]
        return name && <Slide key={name} name={name} place={place} />
      })}
      <Box sx={{ ...cover, zIndex: 3, background: `linear-gradient(${shade.join()})` }} />
    </Box>
  )
}

const cover = { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' } as const

/** On phones the jewellery is above the form, and the lower part of the picture fades out. */
const aboveForm = {
  '@media (max-width: 799px) and (min-aspect-ratio: 2 / 5) and (max-aspect-ratio: 3 / 5)': {
    height: '80%',
    maskImage: 'linear-gradient(#000 70%, transparent)',
  },
}

const shade = ['rgb(0 0 0 / 0.4)', 'rgb(0 0 0 / 0.5)', 'rgb(0 0 0 / 0.6)']

/** The previous picture is hidden once the new one covers it. The next one is already loading. */
const places = {
  [-1]: { zIndex: 0, opacity: 0, transition: 'opacity 0s 1s' },
  0: { zIndex: 1, opacity: 1, transition: 'opacity 1s' },
  1: { zIndex: 2, opacity: 0 },
}

function Slide({ name, place }: { name: string; place: -1 | 0 | 1 }) {
  const [missing, setMissing] = useState(false)
  const sx = { ...cover, ...places[place] }
  return missing ? (
    <Box sx={{ ...sx, background: 'linear-gradient(135deg, #d1c4e9, #ce93d8, #b39ddb)' }} />
  ) : (
    <Box
      component="img"
      alt=""
      fetchPriority={place === 0 ? 'high' : 'low'}
      src={assetAddress(`assets/ai_categories/${name}.jpg`)}
      onError={() => setMissing(true)}
      sx={{ ...sx, ...aboveForm }}
    />
  )
}

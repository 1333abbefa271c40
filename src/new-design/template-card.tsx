/*
 * Draws one option in a radio-style list of templates. The stored thumbnail of the template lies
 * at the bottom, and while the card has a choice, a canvas with the piece in the chosen size fades
 * in on top of it. The `choice` prop drives everything: null means unselected, and each new choice
 * object scrolls the card into view and schedules another drawing. The card keeps no selection of
 * its own and reports clicks to its parent.
 */
import { Box, ButtonBase } from '@mui/material'
import { useEffect, useRef, useState } from 'react'
import { StitchIcon } from '../stitch/stitch-icons'
import type { NewDesignChoice, StitchTemplate } from '../stitch/template-catalogue/stitch-template'
import { AsyncPicture } from '../ui/pictures/async-picture'
import { choicePainter } from './template-samples'
import { paintOnWhite, pictureSide, templateThumbnail } from './template-thumbnails'

interface TemplateCardProps {
  readonly template: StitchTemplate
  /** The current choice, or null when another template is selected. */
  readonly choice: NewDesignChoice | null
  /**
   * Also runs on a click on the card that is already selected.
   */
  readonly onSelect: () => void
}

/** A template for a new design: a picture of the finished piece above its name. */
export function TemplateCard({ template, choice, onSelect }: TemplateCardProps) {
  const card = useRef<HTMLButtonElement>(null)
  // One flag for colours, `aria-checked` and the tab stop: a selected card has tabIndex 0, an
  // unselected one -1.
  const selected = choice !== null

  // biome-ignore lint/correctness/useExhaustiveDependencies: also shows the effect of a changed number.
  useEffect(() => {
    // With 'nearest', nothing moves while the card and its scroll margin are already in view.
    // Effects run after the button is mounted, so the ref is set here.
    if (selected) card.current!.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'nearest' })
  }, [choice])

  const icon = (
    <StitchIcon
      name={template.icon}
      sx={(theme) => ({
        placeSelf: 'center',
        fontSize: 80,
        color: selected ? theme.palette.scheme.primary : theme.palette.scheme.onSurfaceVariant,
      })}
    />
  )
  return (
    <ButtonBase
      ref={card}
      role="radio"
      aria-checked={selected}
      tabIndex={selected ? 0 : -1}
      onClick={onSelect}
      sx={(theme) => {
        const { scheme } = theme.palette
        const [from, to] = selected
          ? [scheme.primaryContainer, scheme.secondaryContainer]
          : [scheme.surfaceContainer, scheme.surfaceContainerHigh]
        return {
          flexShrink: 0,
          flexDirection: 'column',
          justifyContent: 'start',
          width: 160,
          marginInline: '8px',
          // Keeps the neighbours of a selected card visible beside the arrows.
          scrollMarginInline: 56,
          paddingBottom: '4px',
          borderRadius: 2,
          background: `linear-gradient(to bottom right, ${from}, ${to})`,
          boxShadow: selected
            ? `0 0 0 2px ${scheme.primary}, 0 4px 8px rgb(0 0 0 / 0.05)`
            : '0 4px 8px rgb(0 0 0 / 0.05)',
          color: selected ? scheme.onPrimaryContainer : scheme.onSurface,
          transition: theme.transitions.create('box-shadow', { duration: 150 }),
          '&.Mui-focusVisible': { outline: `3px solid ${scheme.primary}`, outlineOffset: 2 },
        }
      }}
    >
      <Box sx={{ width: 150, height: 150, padding: '8px' }}>
        <Box sx={{ position: 'relative', height: '100%', borderRadius: 1, overflow: 'hidden' }}>
          <AsyncPicture
            pictureKey={template.id}
            load={() => templateThumbnail(template)}
            placeholder={icon}
            fit="contain"
          />
          {choice && <ChoicePicture choice={choice} />}
        </Box>
      </Box>
      <Box
        component="span"
        sx={{
          display: '-webkit-box',
          WebkitBoxOrient: 'vertical',
          WebkitLineClamp: 2,
          overflow: 'hidden',
          marginBlock: '8px',
          marginInline: '12px',
          fontSize: 14,
          fontWeight: selected ? 700 : 600,
          lineHeight: 1.3,
          textAlign: 'center',
        }}
      >
        {template.name}
      </Box>
    </ButtonBase>
  )
}

/** A picture of the piece in the chosen size, on top of the template's own picture. */
function ChoicePicture({ choice }: { choice: NewDesignChoice }) {
  const picture = useRef<HTMLCanvasElement>(null)
  // The function itself is passed, so the side is computed once, at mounting: 300 pixels at a
  // ratio of 2. It must stay fixed, because a new width or height clears a canvas, and the effect
  // below repaints only for a new choice.
  const [side] = useState(pictureSide)
  // Stays true after the first drawing. Later choices replace the picture in place without another
  // fade, and the previous one remains visible until then.
  const [isDrawn, setDrawn] = useState(false)

  useEffect(() => {
    // Delayed, because drawing would make a turning wheel stutter.
    const timer = setTimeout(() => {
      // The painter is built inside the timer too, so that the work of laying out the piece is
      // delayed along with the drawing. The white fill covers the previous picture.
      paintOnWhite(picture.current!.getContext('2d')!, choicePainter(choice))
      setDrawn(true)
    }, 100)
    // Drops the pending drawing on a new choice or on unmounting. With changes at 0 and 50 ms, one
    // drawing happens, at 150 ms, and the ref is not read after the canvas has gone.
    return () => clearTimeout(timer)
  }, [choice])

  return (
    <canvas
      ref={picture}
      width={side}
      height={side}
      style={{
        position: 'absolute',
        inset: 0,
        width: '100%',
        height: '100%',
        opacity: isDrawn ? 1 : 0,
        transition: 'opacity 150ms',
      }}
    />
  )
}

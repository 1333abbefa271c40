/*
 * Shows one template as a toggle button, with its thumbnail above its name. The card holds no
 * state: its parent says whether it is selected and learns of clicks through a callback. The
 * picture comes from a store that keeps one promise for each template id, so rendering the card
 * again does not draw the thumbnail again.
 */
import { Box, ButtonBase } from '@mui/material'
import { AsyncPicture } from '../../ui/pictures/async-picture'
import { StitchIcon } from '../stitch-icons'
import type { StitchTemplate } from '../templates/template-catalogue'
import { templateThumbnail } from './template-thumbnails'

interface TemplateCardProps {
  readonly template: StitchTemplate
  readonly selected: boolean
  /**
   * Runs on a click even if the card is already selected.
   */
  readonly onSelect: () => void
}

/** What a new design can begin with: a picture of the finished piece over its name. */
export function TemplateCard({ template, selected, onSelect }: TemplateCardProps) {
  // Handed to the picture as its placeholder, so its colour follows the selection as well.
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
      aria-pressed={selected}
      onClick={onSelect}
      sx={(theme) => {
        const { scheme } = theme.palette
        const [from, to] = selected
          ? [scheme.primaryContainer, scheme.secondaryContainer]
          : [scheme.surfaceContainer, scheme.surfaceContainerHigh]
        // The selection ring is a box shadow, which takes up no room, so choosing a card does not
        // push its neighbours. Keyboard focus uses an outline instead, and both can show at once.
        // Without shrinking, the cards keep their width of 160 in a crowded flex row.
        return {
          flexShrink: 0,
          flexDirection: 'column',
          justifyContent: 'start',
          width: 160,
          marginInline: '8px',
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
        <Box sx={{ height: '100%', borderRadius: 1, overflow: 'hidden' }}>
          <AsyncPicture
            pictureKey={template.id}
            load={() => templateThumbnail(template)}
            placeholder={icon}
            fit="contain"
          />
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

/*
 * Shows the sheet in which a new design is put together, and creates it. A single choice object
 * holds the template, the bead and the numbers; the template strip replaces it, while the options
 * merge single changes into it. The create button asks first if work could be lost, then builds
 * the design from the choice and closes the sheet with true. The content is zoomed to fit the
 * window whenever its height may have changed.
 */
import { Box, Button, Typography } from '@mui/material'
import { type KeyboardEvent, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { clamp } from '../basics/rounding'
import { confirmNewGrid } from '../editor/screen/pattern-questions'
import { createDesignFromLayout } from '../editor/state/create-design'
import { hasUnsavedWork } from '../editor/state/unsaved-work'
import { firstChoice, selectTemplate } from '../stitch/template-catalogue/new-design-choice'
import { stitchTemplateCatalog } from '../stitch/template-catalogue/template-catalogue'
import { tileAfterKey } from '../ui/controls/grid-keys'
import { ScrollStrip } from '../ui/controls/scroll-strip'
import { translateKey } from '../ui/language/language'
import { BottomSheet } from '../ui/messages/bottom-sheet'
import { openDialog } from '../ui/messages/dialogs'
import { NewDesignOptions } from './new-design-options'
import { TemplateCard } from './template-card'
import { forgetFailedThumbnails, preloadTemplateThumbnails } from './template-thumbnails'

/**
 * Names both the sheet and the group of templates for screen readers, through the heading that has
 * this id.
 */
const titleId = 'new-design-title'

/** Resolves to true when a new design has replaced the open one. */
export function openNewDesignDialog(): Promise<boolean | undefined> {
  // Closing the sheet by itself passes no value, so callers get undefined and not false when
  // nothing was created.
  return openDialog<boolean>((close) => (
    <BottomSheet labelledBy={titleId} maxWidth={720} onClose={() => close()}>
      <NewDesignDialog onCreated={() => close(true)} />
    </BottomSheet>
  ))
}

/** The most popular templates come first. */
const favourites = ['loom', 'peyote_1drop', 'brick_1drop', 'fringe_earring']
/**
 * Going through the favourites first keeps their order. An id that the catalogue lacks simply
 * drops out, and the remaining templates follow in catalogue order.
 */
const templates = [
  ...favourites.flatMap((id) => stitchTemplateCatalog.filter((template) => template.id === id)),
  ...stitchTemplateCatalog.filter(({ id }) => !favourites.includes(id)),
]

function NewDesignDialog({ onCreated }: { onCreated: () => void }) {
  const [choice, setChoice] = useState(firstChoice)
  // The text is the signal to measure again. A drop count above 1 can add a line of hint, so going
  // from 1 to 2 changes the text, while 2 to 3 does not.
  const content = useShrinkToFit(`${choice.template.id} ${choice.dropCount > 1}`)

  // Loading starts once per opened dialog and is not awaited, so the cards don't wait for their
  // pictures.
  useEffect(() => {
    void preloadTemplateThumbnails()
    return () => void forgetFailedThumbnails()
  }, [])

  // Only the bead size is carried over. Rows, columns and other numbers set for the previous
  // template are not passed on, since the limits differ between templates.
  const select = (template: (typeof templates)[number]) =>
    setChoice(selectTemplate(template, choice.beadSize))
  // The question has to come before anything is replaced. A refusal leaves the sheet open with its
  // choice, and the sheet closes only after the design has been created.
  const create = async () => {
    if (hasUnsavedWork() && !(await confirmNewGrid())) return
    await createDesignFromLayout(choice)
    onCreated()
  }

  // The strip is treated as a grid with a single row. The direction is read from the rendered
  // element, because the arrow keys swap their meaning in right-to-left layouts.
  const onStripKey = (event: KeyboardEvent<HTMLElement>) => {
    const next = tileAfterKey(event, templates.indexOf(choice.template), {
      count: templates.length,
      columns: templates.length,
      rowsPerPage: 1,
      rightToLeft: getComputedStyle(event.currentTarget).direction === 'rtl',
    })
    // Null means that the key does not move the selection, so the browser keeps its normal
    // handling of it.
    if (next === null) return
    event.preventDefault()
    select(templates[next])
    // The radios are rendered in the order of `templates`, so the same index finds the card. Focus
    // has to follow the selection, or the next key would come from the old card.
    event.currentTarget.querySelectorAll<HTMLElement>('[role=radio]')[next].focus()
  }

  return (
    <Box
      ref={content}
      sx={{
        paddingBottom: 'calc(24px + env(safe-area-inset-bottom))',
        textAlign: 'center',
        [inLandscape]: { display: 'grid', gridTemplateColumns: '1fr 1fr', alignItems: 'center' },
      }}
    >
      <Box sx={{ minWidth: 0 }}>
        <Typography
          id={titleId}
          component="h2"
          sx={{ paddingInline: 3, fontSize: 22, fontWeight: 700, lineHeight: 1.3 }}
        >
          {translateKey('new_grid_dialog.title')}
        </Typography>
        <Typography color="textSecondary" sx={{ paddingInline: 3, marginTop: 0.5, fontSize: 14 }}>
          {translateKey('new_grid_dialog.subtitle')}
        </Typography>
        <ScrollStrip fraction={0.75} least={176} most={360} seconds={0.26} inset={16}>
          <Box
            role="radiogroup"
            aria-labelledby={titleId}
            onKeyDown={onStripKey}
            sx={{ display: 'flex', paddingBlock: '24px' }}
          >
            {templates.map((template) => (
              <TemplateCard
                key={template.id}
                template={template}
                choice={template === choice.template ? choice : null}
                onSelect={() => select(template)}
              />
            ))}
          </Box>
        </ScrollStrip>
      </Box>
      <Box sx={{ width: '100%', maxWidth: 480, marginInline: 'auto', paddingInline: 2 }}>
        <NewDesignOptions choice={choice} onChange={(changes) => setChoice({ ...choice, ...changes })} />
        <Button
          fullWidth
          variant="contained"
          onClick={create}
          sx={{ minHeight: 56, marginTop: 3, borderRadius: 28, fontSize: 16, fontWeight: 700 }}
        >
          {translateKey('new_grid_dialog.create')}
        </Button>
      </Box>
    </Box>
  )
}

/** A phone in landscape. */
const inLandscape = '@media (max-height: 520px) and (min-width: 560px)'

/** Smaller texts are unreadable, so the sheet scrolls instead. */
const smallestZoom = 0.6

/** Shrinks content that is higher than its sheet. It could hardly be scrolled, because touch turns the wheels. */
function useShrinkToFit(shown: string) {
  const content = useRef<HTMLDivElement>(null)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the height depends on the template.
  useLayoutEffect(() => {
    // A layout effect runs before the browser paints, so the content is never seen at its full
    // size first. The ref is set by then, because the box is rendered unconditionally.
    const element = content.current!
    const shrink = () => {
      // The zoom of the last run must be removed before measuring, or the height would already be
      // a shrunken one.
      element.style.zoom = '1'
      const room = 0.9 * window.innerHeight - element.offsetTop
      // With 700 px of room, content of 875 px gets a zoom of 0.8. Content of 1400 px would need
      // 0.5 but stops at 0.6, and content of 500 px stays at 1, as nothing is enlarged.
      element.style.zoom = String(clamp(room / element.offsetHeight, smallestZoom, 1))
    }
    shrink()
    window.addEventListener('resize', shrink)
    return () => window.removeEventListener('resize', shrink)
  }, [shown])
  return content
}

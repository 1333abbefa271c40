/*
 * Shows a list of hints as a dialog with one page per hint, side by side in a strip that scrolls
 * horizontally. The scroll position decides which page is current: swipes, dots, arrow keys and
 * the Next button all just scroll, and the scroll event then updates the page state that drives
 * the dots and buttons. Each page shrinks its picture when its content is too high. showHintsOnce
 * wraps the dialog with a stored flag, which it sets only after the dialog has closed.
 */
import Close from '@mui/icons-material/Close'
import { Box, Button, IconButton, Typography } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { type KeyboardEvent, useId, useRef, useState } from 'react'
import { preference, setPreference } from '../../platform/storage/preferences'
import { PageDots } from '../../ui/controls/page-dots'
import { translateKey } from '../../ui/language/language'
import { Dialog } from '../../ui/messages/dialog'
import { openDialog } from '../../ui/messages/dialogs'
import type { HintItem } from './hint-item'

/** Shows hints to a user who has not seen them yet. Returns true when they were shown. */
export async function showHintsOnce(
  isShown: () => boolean,
  titleKey: string,
  hints: readonly HintItem[],
  flag: 'has_seen_main_screen_hints' | 'has_seen_inventory_add_hints',
): Promise<boolean> {
  // When isShown returns false the flag stays untouched, so a later call can still show the hints.
  if (preference(flag) === true || !isShown()) return false
  await showHintsDialog(titleKey, hints)
  // Stored after closing, so hints that were interrupted, for example by a reload, appear again.
  // Skipping counts as seen too.
  await setPreference(flag, true)
  return true
}

export async function showHintsDialog(titleKey: string, hints: readonly HintItem[]): Promise<void> {
  await openDialog<void>((close) => <HintsDialog titleKey={titleKey} hints={hints} onClose={() => close()} />)
}

interface HintsDialogProps {
  readonly titleKey: string
  readonly hints: readonly HintItem[]
  readonly onClose: () => void
}

/**
 * A screen at most 500px high in landscape matches both queries, so landscapePhone has to follow
 * lowScreen in a style for its values to win.
 */
const lowScreen = '@media (max-height: 699.95px)'
/** In landscape, a phone has space beside the picture but hardly any below it. */
const landscapePhone = '@media (orientation: landscape) and (max-height: 500px)'

function HintsDialog({ titleKey, hints, onClose }: HintsDialogProps) {
  const id = useId()
  const [page, setPage] = useState(0)
  const pager = useRef<HTMLDivElement>(null)
  const isLast = page === hints.length - 1
  const title = translateKey(titleKey)

  // The scroll offset is negative in right-to-left layouts, hence the absolute value. With pages
  // 360 wide, an offset of 500 or -500 gives 1.39, which rounds to page 1.
  function nearestPage(): number {
    const { scrollLeft, clientWidth } = pager.current!
    return Math.round(Math.abs(scrollLeft) / clientWidth)
  }
  // Leaves the page state to the scroll event. An index outside the list finds no child and does
  // nothing, so the arrow keys need no check at either end.
  function scrollToPage(wanted: number) {
    pager.current?.children[wanted]?.scrollIntoView({ behavior: 'smooth', block: 'nearest', inline: 'start' })
  }
  function changePageByKey({ key }: KeyboardEvent) {
    // In right-to-left layouts the next page lies to the left, so the left arrow moves forward
    // there.
    const forward = getComputedStyle(pager.current!).direction === 'rtl' ? 'ArrowLeft' : 'ArrowRight'
    if (key === 'ArrowLeft' || key === 'ArrowRight') scrollToPage(nearestPage() + (key === forward ? 1 : -1))
  }

  return (
    <Dialog
      onClose={onClose}
      aria-labelledby={id}
      slotProps={{
        paper: {
          sx: {
            // The illustrations need the width of the smallest phone.
            width: 'calc(100% - 32px)',
            maxWidth: 400,
            margin: 2,
            height: 500,
            [lowScreen]: { height: '80vh' },
            [landscapePhone]: { maxWidth: 680, height: '92vh' },
          },
        },
      }}
    >
      <Box sx={{ display: 'flex', alignItems: 'center', padding: 1, paddingInlineStart: '20px' }}>
        <Typography id={id} variant="h6" component="h2" sx={{ flex: 1, fontWeight: 700 }}>
          {title}
        </Typography>
        <IconButton
          aria-label={translateKey('app.close')}
          title={translateKey('app.close')}
          onClick={onClose}
        >
          <Close />
        </IconButton>
      </Box>
      <Box
        ref={pager}
        onScroll={() => setPage(nearestPage())}
        onKeyDown={changePageByKey}
        sx={{
          flex: 1,
          minHeight: 0,
          display: 'flex',
          overflowX: 'auto',
          scrollSnapType: 'x mandatory',
          scrollbarWidth: 'none',
        }}
      >
        {hints.map((hint, index) => (
          <HintPage key={hint.titleKey} hint={hint} hidden={index !== page} />
        ))}
      </Box>
      {hints.length > 1 && (
        <Box sx={{ marginTop: '12px' }}>
          <PageDots count={hints.length} current={page} gap={2} onSelect={scrollToPage} />
        </Box>
      )}
      <Box sx={{ display: 'flex', justifyContent: 'space-between', padding: 2 }}>
        {isLast ? <span /> : <Button onClick={onClose}>{translateKey('hints.skip')}</Button>}
        <Button variant="contained" onClick={() => (isLast ? onClose() : scrollToPage(nearestPage() + 1))}>
          {translateKey(isLast ? 'hints.got_it' : 'hints.next')}
        </Button>
      </Box>
    </Dialog>
  )
}

/** At a smaller scale, the labels in a picture are unreadable. */
const minScale = 0.55

/** Scales the picture down until the text of its page fits. Returns the function that stops it. */
function fitPicture(picture: HTMLElement): () => void {
  // React calls this as a ref callback and runs the returned function when the picture is removed.
  const page = picture.parentElement!
  const fit = () => {
    // Measured at full size, otherwise an earlier reduction would distort the result and the
    // picture could not grow back.
    picture.style.zoom = '1'
    const missing = page.scrollHeight - page.clientHeight
    // If 60px are missing and the picture is 200 high, the zoom becomes 1 - 60 / 200 = 0.7. If 100
    // are missing, 0.5 is raised to 0.55 and the rest of the page is reached by scrolling.
    if (missing > 0) picture.style.zoom = String(Math.max(minScale, 1 - missing / picture.offsetHeight))
  }
  // The observer also reports once when observing starts, which does the first fitting.
  const observer = new ResizeObserver(fit)
  observer.observe(page)
  return () => observer.disconnect()
}

/**
 * Pages out of sight stay mounted, since scrolling needs them in place, but are hidden from screen
 * readers.
 */
function HintPage({ hint, hidden }: { hint: HintItem; hidden: boolean }) {
  return (
    <Box
      aria-hidden={hidden}
      // Focusable, so that it can be scrolled by keyboard.
      tabIndex={hidden ? -1 : 0}
      sx={{
        flex: '0 0 100%',
        overflowY: 'auto',
        scrollSnapAlign: 'start',
        scrollSnapStop: 'always',
        paddingInline: '20px',
        paddingBlock: '12px',
        textAlign: 'center',
        [landscapePhone]: {
          display: 'flex',
          alignItems: 'safe center',
          gap: '24px',
          paddingBlock: '4px',
          textAlign: 'start',
        },
      }}
    >
      <Box ref={fitPicture} sx={{ flexShrink: 0 }}>
        {hint.illustration ?? <HintIcon hint={hint} />}
      </Box>
      <div>
        <Typography
          component="h3"
          sx={{
            marginTop: '20px',
            marginBottom: '8px',
            fontSize: 18,
            fontWeight: 700,
            [lowScreen]: { marginTop: '12px', fontSize: 16 },
          }}
        >
          {translateKey(hint.titleKey)}
        </Typography>
        <Typography
          color="textSecondary"
          sx={{ fontSize: 15, lineHeight: 1.5, letterSpacing: 0.2, [lowScreen]: { fontSize: 14 } }}
        >
          {translateKey(hint.descriptionKey)}
        </Typography>
      </div>
    </Box>
  )
}

/**
 * Stands in for a missing illustration; without an icon the page has text only.
 */
function HintIcon({ hint: { icon: Icon, iconColor } }: { hint: HintItem }) {
  if (!Icon) return null
  return (
    <Box
      sx={{
        display: 'inline-flex',
        padding: '20px',
        borderRadius: '50%',
        color: iconColor ?? 'primary.main',
        // The alpha function needs a real colour, not a theme path such as 'primary.main', so the
        // default is taken from the palette.
        background: ({ palette }) => alpha(iconColor ?? palette.primary.main, 0.12),
      }}
    >
      <Icon sx={{ fontSize: 64, [lowScreen]: { fontSize: 48 } }} />
    </Box>
  )
}

/*
 * Runs the onboarding from the first page to the end of the setup. The index of the current page
 * drives the rest: which page fades in, which decorations show, which buttons the footer offers
 * and how many steps "back" can take. Answers live in a store outside the screen, which is filled
 * once from the profile and read again when the user wants to go on. On the last page the button
 * starts the final step, and a shared flag blocks navigation until that step fails or the screen
 * closes.
 */
import ArrowBack from '@mui/icons-material/ArrowBack'
import ArrowForward from '@mui/icons-material/ArrowForward'
import Check from '@mui/icons-material/Check'
import { Box, Button, Fade, useMediaQuery } from '@mui/material'
import { alpha, useTheme } from '@mui/material/styles'
import { type MouseEvent, useEffect, useRef, useState } from 'react'
import { fetchProfile } from '../account/profile/profile-repository'
import { userProfileStream } from '../account/profile/profile-stream'
import { PageDots } from '../ui/controls/page-dots'
import { translateKey } from '../ui/language/language'
import { useLayer } from '../ui/layers'
import { clearOfMessages } from '../ui/messages/message-place'
import { hideMessage, showErrorMessage } from '../ui/messages/messages'
import { finishSetup } from './complete-onboarding'
import { EdgeImageStack } from './corner-image-strip'
import { landscapePhone, OnboardingPageView } from './onboarding-page-view'
import { buildOnboardingPages } from './onboarding-pages'
import { cupCount, cupPictures, leafPictures, usePageDecorations } from './page-decorations'
import { initFromProfile, onboardingDataProvider } from './questionnaire/onboarding-answers'

export function OnboardingScreen() {
  // Built on each render, so the texts follow a change of language made on the first page. The
  // length stays the same, so the current index remains valid.
  const pages = buildOnboardingPages()
  const { direction, palette } = useTheme()
  const [current, goToPage] = useState(0)
  // While this is true, the back button is disabled and "back" from the history does nothing.
  const [finishing, setFinishing] = useState(false)
  // A ref rather than state, because finish needs the present value after its awaits, not the one
  // from the render in which it started.
  const isMounted = useRef(true)
  const isLast = current === pages.length - 1

  useEffect(() => {
    // Set again here because React's strict mode runs the cleanup and then the effect a second
    // time in development. With the initial value alone it would stay false.
    isMounted.current = true
    return () => {
      isMounted.current = false
      hideMessage() // the message belongs to the page before
    }
  }, [])
  // The function that prefillOnce returns ends the subscription on unmount.
  useEffect(prefillOnce, [])

  /** Going back is always possible. */
  function canLeavePage(target: number): boolean {
    // Reads the store at the time of the click, so the latest input counts. A step back gives
    // false, a page without an obstacle undefined, and a complete page null; all three let the
    // user pass.
    const obstacle = target > current && pages[current].obstacle?.(onboardingDataProvider.getState())
    if (obstacle) showErrorMessage(obstacle)
    return !obstacle
  }

  async function finish() {
    // Set before the await, so that a second tap cannot start the setup twice.
    setFinishing(true)
    // The button stays disabled until the home page is open.
    if (!(await finishSetup(() => isMounted.current))) setFinishing(false)
  }

  return (
    <Box
      component="main"
      onClick={blurField}
      sx={{
        position: 'relative',
        height: '100dvh',
        display: 'flex',
        flexDirection: 'column',
        overflow: 'hidden',
        background: 'linear-gradient(#fbf8f2, #f4ede2 70%, #efe5d6)',
      }}
    >
      {pages.slice(0, current).map((_, index) => (
        <PageBelow key={index} onBack={() => finishing || goToPage(index)} />
      ))}
      <Box sx={{ position: 'relative', flex: 1 }}>
        {pages.map((page, index) => (
          <Fade key={index} in={index === current} timeout={300} mountOnEnter unmountOnExit>
            <Box sx={{ position: 'absolute', inset: 0 }}>
              <OnboardingPageView page={page} />
            </Box>
          </Fade>
        ))}
      </Box>
      {/* The key changes with the reading direction, so that the decorations do not slide across the screen. */}
      <CornerDecorations key={direction} page={current} />
      <Box
        component="footer"
        {...clearOfMessages}
        sx={{
          padding: 2,
          paddingBottom: 'calc(16px + env(safe-area-inset-bottom))',
          [landscapePhone]: { paddingBlock: 1 },
        }}
      >
        {!isLast && (
          <Box sx={{ marginBottom: 2, [landscapePhone]: { marginBottom: 0 } }}>
            <PageDots count={pages.length} current={current} restColour={alpha(palette.primary.main, 0.5)} />
          </Box>
        )}
        <Box sx={{ display: 'flex', justifyContent: 'space-between' }}>
          <Button
            startIcon={<ArrowBack sx={mirroredInRtl} />}
            disabled={finishing}
            onClick={() => goToPage(current - 1)}
            sx={{ visibility: current === 0 ? 'hidden' : 'visible' }}
          >
            {translateKey('onboarding.button.back')}
          </Button>
          {isLast ? (
            <Button variant="contained" startIcon={<Check />} loading={finishing} onClick={finish}>
              {translateKey('onboarding.button.finish_setup')}
            </Button>
          ) : (
            <Button
              variant="contained"
              endIcon={<ArrowForward sx={mirroredInRtl} />}
              onClick={() => canLeavePage(current + 1) && goToPage(current + 1)}
            >
              {translateKey('onboarding.button.next')}
            </Button>
          )}
        </Box>
      </Box>
    </Box>
  )
}

/** Registers the previous page as an entry of the history for "back". */
function PageBelow({ onBack }: { readonly onBack: () => void }) {
  // The screen renders one of these for each page before the current one. At index 3 there are
  // three, for the indexes 0, 1 and 2, and going back a step unmounts the last.
  useLayer(onBack)
  return null
}

function CornerDecorations({ page }: { page: number }) {
  // The counter drives the leaf directly and the tubes minus one, so at 1 the leaf stays while the
  // tubes are out, and at 3 two tubes show. The cups depend on the page alone: at index 4 there
  // are three, but one on a narrow screen. The layer covers the whole page, so it ignores the
  // pointer to let taps reach the fields below.
  const { counter, shownTubes } = usePageDecorations(page)
  // On a phone there is space for one decoration beside the text, and for none in landscape.
  const isNarrow = useMediaQuery('(max-width: 599.95px)')
  return (
    <Box
      aria-hidden
      sx={{
        position: 'absolute',
        inset: 0,
        overflow: 'hidden',
        pointerEvents: 'none',
        [landscapePhone]: { display: 'none' },
      }}
    >
      <EdgeImageStack
        corner="topLeft"
        images={leafPictures}
        visibleCount={counter}
        width="min(30vw, 200px)"
        height="min(20vh, 200px)"
        overlap={20}
        peek="200px"
      />
      <EdgeImageStack
        corner="bottomLeft"
        images={cupPictures}
        visibleCount={isNarrow ? Math.min(1, cupCount(page)) : cupCount(page)}
        width="min(20vw, 100px)"
        height="min(20vw, 100px)"
        overlap={15}
        peek="min(20vw, 40px)"
        padding={{ side: 'min(5vw, 30px)', edge: '100px' }}
      />
      <EdgeImageStack
        corner="topRight"
        images={shownTubes}
        visibleCount={counter - 1}
        startIndex={page + 1}
        width="min(40vw, 200px)"
        height="min(7.5vh, 150px)"
        overlap={20}
        peek="200px"
      />
    </Box>
  )
}

/**
 * The arrows point the other way when the variable is -1 and stay as they are when it is 1.
 */
const mirroredInRtl = { transform: 'scaleX(var(--reading-direction))' }

/** Only the first profile that arrives fills the answers; a later one would overwrite what the user has typed. */
function prefillOnce(): () => void {
  // The answers as they were before any profile arrived, which initFromProfile receives for
  // comparison with the profile.
  const before = onboardingDataProvider.getState()
  let filled = false
  const fill = () => {
    const { profile } = userProfileStream.getState()
    // The flag is set before the calls below, so a profile update that they cause ends here and
    // does not fill the answers again.
    if (filled || !profile) return
    filled = true
    initFromProfile(profile, before)
    void fetchProfile() // also records in the cloud that the user works on this device
  }
  // The stream may already hold a profile, so it is checked at once and not just on the next
  // change.
  fill()
  return userProfileStream.subscribe(fill)
}

/** A tap outside the fields closes the on-screen keyboard. */
function blurField({ target }: MouseEvent) {
  const field = document.activeElement
  // Labels, inputs and buttons are left out because a tap on them has its own effect on the focus;
  // blurring first would make the keyboard close and reopen when the user moves between fields.
  // The heading, which has focus on a new page, is no input and keeps it.
  if (field instanceof HTMLInputElement && !(target as Element).closest('label, input, button')) field.blur()
}

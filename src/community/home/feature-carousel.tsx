/*
 * Shows a strip of large feature cards that can be swiped, picked by dots or left to advance. The
 * list is built on each render from the feature switches and remote settings, so its length and
 * the tutorial's position can vary. Two effects share the strip and exclude each other: a greeting
 * that scrolls to the tutorial on the first visit, and the automatic advance in all other cases.
 * `usePages` supplies the current index and the function that scrolls to a card.
 */
import ArrowForward from '@mui/icons-material/ArrowForward'
import AutoAwesome from '@mui/icons-material/AutoAwesome'
import PlayArrow from '@mui/icons-material/PlayArrow'
import { useEffect, useRef, useState } from 'react'
import { markWelcomeSeen } from '../../onboarding/one-time-flags'
import { VideoBadge } from '../../onboarding/video-badge'
import { assetAddress } from '../../platform/assets'
import { signedInUser } from '../../platform/cloud/session'
import { logAnalyticsEvent } from '../../services/analytics'
import { isBrandShowcaseVisible } from '../../services/feature-switches'
import { readRemoteConfigString } from '../../services/remote-config'
import { openTutorialVideo, videoThumbnail } from '../../services/video-links'
import { startAutoAdvance } from '../../ui/controls/auto-advance'
import { PageDots } from '../../ui/controls/page-dots'
import { classes, Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { oneDialogAtATime } from '../../ui/messages/dialogs'
import { pushNamedRoute } from '../../ui/navigation'
import pages from '../cards/pages.module.css'
import { usePages } from '../cards/use-pages'
import styles from './feature-carousel.module.css'

interface FeatureCard {
  /**
   * Also forms the translation keys, such as `feature_carousel.ai_title`, and is the React key, so
   * each kind may occur once and a new kind needs its own two texts.
   */
  readonly kind: 'corvel' | 'ai' | 'tutorial'
  readonly picture: string
  readonly onTap: () => void
}

/** The available cards. Cards without a configured video or partner are left out. */
function featureCards(): readonly FeatureCard[] {
  // An empty text counts as no video.
  const video = readRemoteConfigString('tutorial_video_id')
  return [
    ...(isBrandShowcaseVisible(signedInUser()?.uid)
      ? [{ kind: 'corvel', picture: assetAddress('assets/corvel_card.jpg'), onTap: openShowcase } as const]
      : []),
    { kind: 'ai', picture: assetAddress('assets/ai_categories/bracelet.jpg'), onTap: makeProductPicture },
    ...(video
      ? [
          {
            kind: 'tutorial',
            picture: videoThumbnail(video),
            onTap: () => void openTutorialVideo(video),
          } as const,
        ]
      : []),
  ]
}

/**
 * The event is not awaited, so logging does not delay the navigation.
 */
function openShowcase() {
  void logAnalyticsEvent('brand_showcase_entry', { brand_key: 'corvel', source: 'feature_carousel' })
  pushNamedRoute('corvelBeads')
}

/**
 * Both modules are fetched in parallel on the tap. The chooser is handed over as a function, so
 * the editor's entry point decides when to call it.
 */
const makeProductPicture = oneDialogAtATime(async () => {
  const [{ openAiEditorWithPhotograph }, { showAiImageSourceChooser }] = await Promise.all([
    import('../../ai/ai-entries'),
    import('../../ai/source-picture-chooser'),
  ])
  await openAiEditorWithPhotograph(showAiImageSourceChooser)
})

const secondsPerCard = 5

/** Large cards that advance automatically. On the first visit the tutorial is shown and stays. */
export function FeatureCarousel() {
  const cards = featureCards()
  const strip = useRef<HTMLDivElement>(null)
  const { current, show } = usePages(strip)
  const [isFirstVisit, setFirstVisit] = useState(false)
  // Runs once on mounting. Until the promise resolves the visit counts as a later one, so the
  // automatic advance may already have been started; its cleanup stops it when the greeting takes
  // over.
  useEffect(() => void markWelcomeSeen(() => true).then(setFirstVisit), [])

  // The index depends on the cards present: 2 with the showcase, 1 without it, and -1 without a
  // video.
  const tutorial = cards.findIndex(({ kind }) => kind === 'tutorial')
  // A first visit without a tutorial card is treated like any other, so the cards advance.
  const isGreeting = isFirstVisit && tutorial >= 0
  // biome-ignore lint/correctness/useExhaustiveDependencies: `show` reads the strip when it is called.
  useEffect(() => {
    if (!isGreeting) return
    // The dependencies do not include `current`, so the scroll happens once and swiping away does
    // not trigger it again. Leaving the page within the 300 ms cancels it.
    const timer = setTimeout(() => show(tutorial), 300)
    return () => clearTimeout(timer)
  }, [isGreeting, tutorial])
  // biome-ignore lint/correctness/useExhaustiveDependencies: `show` reads the strip when it is called.
  useEffect(() => {
    // The greeting turns the advance off for as long as the carousel is mounted, even after the
    // user has swiped to another card.
    if (isGreeting || cards.length < 2) return
    // `current` is a dependency, so any change of card, also by swiping, restarts the timer and
    // the next step counts from the card in view. With 3 cards, index 2 is followed by (2 + 1) % 3
    // = 0. The returned function stops the old timer.
    return startAutoAdvance(secondsPerCard, () => show((current + 1) % cards.length))
  }, [isGreeting, cards.length, current])

  // Placed after the hooks, which must run in the same order on every render.
  if (cards.length === 0) return null
  return (
    <section className={styles.carousel}>
      <div ref={strip} className={classes(pages.strip, styles.strip)}>
        {cards.map((card) => (
          <FeatureCardView key={card.kind} {...card} />
        ))}
      </div>
      {cards.length > 1 && <PageDots count={cards.length} current={current} onSelect={show} />}
    </section>
  )
}

function FeatureCardView({ kind, picture, onTap }: FeatureCard) {
  // Belongs to one card, so a picture that fails to load disappears without affecting the others,
  // and the card keeps its texts and stays usable.
  const [hasFailed, setFailed] = useState(false)
  return (
    <div className={styles.slide}>
      <Press className={styles.card} data-kind={kind} onClick={onTap}>
        {!hasFailed && (
          <img
            className={styles.picture}
            src={picture}
            alt=""
            loading="lazy"
            onError={() => setFailed(true)}
          />
        )}
        <span className={styles.shade} />
        {kind === 'corvel' && (
          <img className={styles.logo} src={assetAddress('assets/corvel_logo.png')} alt="" />
        )}
        {kind === 'ai' && (
          <span className={styles.sparkles}>
            <AutoAwesome />
          </span>
        )}
        {kind === 'tutorial' && (
          <span className={styles.play}>
            <PlayArrow />
          </span>
        )}
        <span className={styles.texts}>
          {kind === 'tutorial' && <VideoBadge />}
          <strong>{translateKey(`feature_carousel.${kind}_title`)}</strong>
          <span>{translateKey(`feature_carousel.${kind}_description`)}</span>
        </span>
        {kind === 'corvel' && (
          <span className={styles.arrow}>
            <ArrowForward />
          </span>
        )}
      </Press>
    </div>
  )
}

/*
 * Draws the building blocks of the brand showcase: logo, hero card, framed section, a card for
 * missing offers and a message in place of content. The pieces hold no state and fetch nothing;
 * texts, flags and callbacks come in as props, and the caller decides what a press does. Both
 * cards share the logo and the shop button.
 */
import OpenInNew from '@mui/icons-material/OpenInNew'
import Refresh from '@mui/icons-material/Refresh'
import { Button, CircularProgress, LinearProgress } from '@mui/material'
import type { ReactNode } from 'react'
import { assetAddress } from '../../platform/assets'
import { translateKey } from '../../ui/language/language'
import styles from './showcase.module.css'

export const BrandLogo = () => (
  <img className={styles.logo} src={assetAddress('assets/corvel_logo.png')} alt="Corvel" />
)

interface BrandHeroCardProps {
  readonly name: string
  readonly description: string
  readonly onWebsite: () => void
}

/**
 * Name and description stand in `bdi` elements, so that text in another writing direction does not
 * disturb its surroundings. The empty `alt` makes screen readers skip the background picture.
 */
export const BrandHeroCard = ({ name, description, onWebsite }: BrandHeroCardProps) => (
  <section className={styles.hero}>
    <img className={styles.heroPicture} src={assetAddress('assets/corvel_card.jpg')} alt="" />
    <div className={styles.heroContent}>
      <BrandLogo />
      <div className={styles.heroText}>
        <h2>
          <bdi>{name}</bdi>
        </h2>
        <p>
          <bdi>{description}</bdi>
        </p>
      </div>
      <ShopButton
        label={translateKey('corvel_showcase.website')}
        hint={translateKey('corvel_showcase.website_tooltip')}
        onClick={onWebsite}
      />
    </div>
  </section>
)

/**
 * The colours are fixed and do not follow the theme. `flexShrink: 0` keeps the button at full
 * width when long text beside it needs room.
 */
const ShopButton = ({ label, hint, onClick }: { label: string; hint?: string; onClick: () => void }) => (
  <Button
    variant="contained"
    startIcon={<OpenInNew />}
    data-hint={hint}
    onClick={onClick}
    sx={{ flexShrink: 0, background: '#f5f4ef', color: '#4a2b20', '&:hover': { background: '#fff' } }}
  >
    {label}
  </Button>
)

interface OffersFallbackCardProps {
  /**
   * Adds a thin progress bar at the lower edge. It is positioned absolutely, so its coming and
   * going does not shift the content.
   */
  readonly isLoading: boolean
  readonly onShop: () => void
}

/** Links to the shop when there are no offers. */
export const OffersFallbackCard = ({ isLoading, onShop }: OffersFallbackCardProps) => (
  <div className={styles.goldFrame} style={{ borderRadius: 10 }}>
    <div className={styles.fallback}>
      <img className={styles.heroPicture} src={assetAddress('assets/corvel_card.jpg')} alt="" />
      <div>
        <BrandLogo />
        <p>{translateKey('corvel_showcase.offers_fallback_message')}</p>
        <ShopButton label={translateKey('corvel_showcase.check_latest_offers')} onClick={onShop} />
      </div>
      {isLoading && <LinearProgress sx={{ position: 'absolute', insetInline: 0, bottom: 0, height: 3 }} />}
    </div>
  </div>
)

interface ShowcaseSectionProps {
  readonly title: string
  readonly icon: ReactNode
  readonly surface: 'pearl' | 'packaging'
  /**
   * The largest width of the content in pixels; in a narrower window the content shrinks.
   */
  readonly width?: number
  readonly children: ReactNode
}

export const ShowcaseSection = ({ title, icon, surface, width = 1120, children }: ShowcaseSectionProps) => (
  <section className={styles.section} data-surface={surface}>
    <div style={{ maxWidth: width }}>
      <header className={styles.sectionBar}>
        <span className={styles.sectionIcon}>{icon}</span>
        <h2>{title}</h2>
      </header>
      {children}
    </div>
  </section>
)

interface SectionMessageProps {
  /**
   * Without an icon a spinner appears, so a message that does not mean loading must pass one.
   */
  readonly icon?: ReactNode
  readonly text: string
  /**
   * Without it there is no retry button.
   */
  readonly onRetry?: () => void
}

/** Replaces a section's cards while they load, when there are none, or after an error. */
export const SectionMessage = ({ icon, text, onRetry }: SectionMessageProps) => (
  <div className={styles.message}>
    {icon ?? <CircularProgress size={28} color="inherit" />}
    {text}
    {onRetry && (
      <Button
        startIcon={<Refresh />}
        onClick={onRetry}
        sx={{
          background: '#5f341e',
          color: '#00e1ff',
          paddingInline: 2,
          '&:hover': { background: '#4a2b20' },
        }}
      >
        {translateKey('corvel_showcase.retry')}
      </Button>
    )}
  </div>
)

/*
 * Shows a brand's offers as a strip of cards that is paged sideways, with dots below it when there
 * are several. The current page decides which offer is reported as seen, and a tap reports the
 * offer and opens its address outside the app. Each card loads its own picture and shows one of
 * the given pieces, or an icon, in its place.
 */
import LocalOffer from '@mui/icons-material/LocalOfferOutlined'
import OpenInNew from '@mui/icons-material/OpenInNew'
import { useEffect, useEffectEvent, useRef } from 'react'
import type { DesignDocument } from '../../model/design-document'
import { openExternalLink } from '../../platform/device/open-link'
import { getVersionedCachedImage } from '../../services/picture-cache'
import { readRemoteConfigInteger } from '../../services/remote-config'
import { PageDots } from '../../ui/controls/page-dots'
import { classes, Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { showErrorMessage } from '../../ui/messages/messages'
import pages from '../cards/pages.module.css'
import { usePages } from '../cards/use-pages'
import { CardPicture, DesignCardPicture } from '../pictures/card-picture'
import type { BrandOffer } from './brand-offers'
import styles from './showcase.module.css'

interface OffersPagerProps {
  readonly offers: readonly BrandOffer[]
  /** Replace an offer's picture when it cannot be loaded. */
  readonly pieces: readonly DesignDocument[]
  /** Called once for each offer that was displayed. */
  readonly onSeen: (offer: BrandOffer, position: number) => void
  /**
   * Called on each tap, before the address is opened, so it says nothing about whether that
   * succeeds.
   */
  readonly onOpen: (offer: BrandOffer, position: number) => void
}

/** Shows one offer at a time, with the edge of the next one visible. */
export function OffersPager({ offers, pieces, onSeen, onOpen }: OffersPagerProps) {
  const strip = useRef<HTMLDivElement>(null)
  const { current, show } = usePages(strip)
  // Kept in a ref because it must survive rendering without causing it. IDs are stored instead of
  // offers, since a refresh brings new objects for the same offers.
  const reportedIds = useRef(new Set<string>())
  // The page can lie beyond the end after the list has become shorter, and then the last offer
  // counts. For an empty list the index is -1 and the offer undefined.
  const currentOffer = offers[Math.min(current, offers.length - 1)]
  // An effect event sees the latest `onSeen` and `offers` without being a dependency, so a new
  // callback from the parent does not run the effect again.
  const reportSeen = useEffectEvent((offer: BrandOffer) => onSeen(offer, offers.indexOf(offer)))
  useEffect(() => {
    if (!currentOffer || reportedIds.current.has(currentOffer.id)) return
    // Marked before reporting, so that returning to this page does not report the offer a second
    // time.
    reportedIds.current.add(currentOffer.id)
    reportSeen(currentOffer)
  }, [currentOffer])

  const open = (offer: BrandOffer, position: number) => {
    onOpen(offer, position)
    if (!openExternalLink(offer.destinationUrl))
      showErrorMessage(translateKey('corvel_showcase.offer_launch_failed'))
  }
  return (
    <>
      <div ref={strip} className={classes(pages.strip, styles.offers)}>
        {offers.map((offer, position) => (
          <OfferCard
            key={offer.id}
            offer={offer}
            piece={pieces[position % pieces.length]}
            onTap={() => open(offer, position)}
          />
        ))}
      </div>
      {offers.length > 1 && (
        <div className={styles.offerDots}>
          <PageDots
            count={offers.length}
            current={current}
            size={7}
            currentWidth={20}
            gap={3}
            colour="#00e1ff"
            restColour="#c9a898"
            label={`${current + 1} of ${offers.length} offers`}
            onSelect={show}
          />
        </div>
      )}
    </>
  )
}

interface OfferCardProps {
  readonly offer: BrandOffer
  /**
   * The pieces are reused in turn: with three of them, the offer at position 4 gets piece 1. With
   * none, 4 % 0 is NaN, the lookup gives undefined, and the icon appears.
   */
  readonly piece: DesignDocument | undefined
  readonly onTap: () => void
}

function OfferCard({ offer, piece, onTap }: OfferCardProps) {
  const { id, brandKey, title, description, imageUrl } = offer
  // Part of both the picture's key and the request to the cache, so a new number in the remote
  // configuration makes the card ask again even if the address is the same.
  const revision = readRemoteConfigInteger('corvel_offers_cache_version')
  return (
    <Press
      className={styles.offer}
      aria-label={[title, description].filter(Boolean).join('. ')}
      onClick={onTap}
    >
      <CardPicture
        pictureKey={`${id} ${revision} ${imageUrl}`}
        load={() => getVersionedCachedImage(`brand_offer_${brandKey}_${id}`, imageUrl, revision)}
        placeholder={
          piece ? <DesignCardPicture design={piece} /> : <LocalOffer className={styles.offerIcon} />
        }
      />
      <span className={styles.offerTexts}>
        <span className={styles.offerTitle}>
          <bdi>{title}</bdi>
        </span>
        {description && (
          <span>
            <bdi>{description}</bdi>
          </span>
        )}
        <OpenInNew />
      </span>
    </Press>
  )
}

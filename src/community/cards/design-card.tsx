/*
 * Draws a design as a pressable card in its designer's colours, which `groundStyle` hands down as
 * CSS variables, and leaves the reaction to a tap to the caller. The card shows no more than the
 * first two tags; `Tags` itself has no limit, so it also suits full lists.
 */
import type { DesignDocument } from '../../model/design-document'
import { layoutOfDesign } from '../../model/layout-of-design'
import { Press } from '../../ui/controls/press'
import { DesignCardPicture } from '../pictures/card-picture'
import styles from './cards.module.css'
import { groundStyle } from './ground-style'

interface DesignCardProps {
  readonly design: DesignDocument
  readonly onTap: () => void
  /**
   * Replaces the default card class instead of adding to it, so it must bring the complete card
   * style.
   */
  readonly className?: string
}

/** The card of a public design. */
export function CollectionDesignCard({ design, onTap, className }: DesignCardProps) {
  const { name, rows, columns, tags, designerId } = design
  return (
    <Press className={className ?? styles.card} style={groundStyle(designerId)} onClick={onTap}>
      <span className={styles.picture} style={{ aspectRatio: 1.3 }}>
        <DesignCardPicture design={design} />
      </span>
      <span className={styles.texts}>
        <span className={styles.name}>
          <bdi>{name}</bdi>
        </span>
        <span className={styles.secondary}>
          {layoutOfDesign(design).shortName} <bdi>{`${rows}×${columns}`}</bdi>
        </span>
        {tags.length > 0 && <Tags tags={tags.slice(0, 2)} />}
      </span>
    </Press>
  )
}

/**
 * The index is the key because a list may contain the same tag twice, and the tags hold no state
 * that could move to the wrong one.
 */
export const Tags = ({ tags }: { tags: readonly string[] }) => (
  <span className={styles.tags}>
    {tags.map((tag, index) => (
      <bdi key={index} className={styles.tag}>
        #{tag}
      </bdi>
    ))}
  </span>
)

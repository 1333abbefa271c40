/*
 * Shows a collection as a pressable card with its cover, name and number of designs. Pressing it
 * passes only the ID to the detail route, which has to look the collection up again. The number is
 * the length of `designIds`, so no design has to be loaded for it, and it also counts listed
 * designs that cannot be loaded.
 */
import { Press } from '../../ui/controls/press'
import { fillPlaceholders, translateKey } from '../../ui/language/language'
import { pushNamedRoute } from '../../ui/navigation'
import type { CollectionModel } from '../collections/collections-repository'
import { CollectionCover } from '../pictures/card-picture'
import styles from './cards.module.css'

export const CollectionCard = ({ collection }: { collection: CollectionModel }) => (
  <Press className={styles.card} onClick={() => pushNamedRoute('collectionDetail', { id: collection.id })}>
    <span className={styles.picture} style={{ aspectRatio: 1.2 }}>
      <CollectionCover collection={collection} />
    </span>
    <span className={styles.texts}>
      <span className={styles.name}>
        <bdi>{collection.name}</bdi>
      </span>
      <span className={styles.secondary}>
        {fillPlaceholders(translateKey('design_folders.design_count'), {
          count: collection.designIds.length,
        })}
      </span>
    </span>
  </Press>
)

/*
 * Draws the cards of the designers grid: one per designer, and a fixed one for the user's own
 * designs. Both share the card, picture, badge and row styles, so they line up in the same grid. A
 * designer's id sets the background and the route of the profile, and the optional update decides
 * the NEW mark and the first slide.
 */
import ArrowForward from '@mui/icons-material/ArrowForward'
import GridView from '@mui/icons-material/GridViewOutlined'
import Person from '@mui/icons-material/Person'
import { assetAddress } from '../../platform/assets'
import { classes, Press } from '../../ui/controls/press'
import { translateKey } from '../../ui/language/language'
import { pushNamedRoute } from '../../ui/navigation'
import cards from '../cards/cards.module.css'
import { groundStyle } from '../cards/ground-style'
import { DesignerAvatar } from './designer-avatar'
import { DesignerSlideshow } from './designer-slideshow'
import type { DesignerUpdate } from './designer-updates'
import styles from './designers.module.css'
import type { Designer } from './designers-repository'

interface DesignerCardProps {
  readonly designer: Designer
  /** What the designer has published since the user last looked. */
  readonly news: DesignerUpdate | undefined
  /**
   * The position in the grid, which the slideshow turns into its starting delay.
   */
  readonly index: number
}

/**
 * Without an update, `news` is undefined: the NEW mark is left out and the slideshow receives
 * null, so it picks its first design itself. The name sits in `bdi` so that its writing direction
 * cannot reorder the text around it.
 */
export function DesignerCard({ designer, news, index }: DesignerCardProps) {
  const { id, name, designCount } = designer
  return (
    <Press
      className={classes(cards.card, styles.card)}
      style={groundStyle(id)}
      onClick={() => pushNamedRoute('designerProfile', { id })}
    >
      <span className={classes(cards.picture, styles.picture)}>
        <DesignerSlideshow designerId={id} newest={news?.latestDesignId ?? null} index={index} />
        <span className={styles.badge}>
          <DesignerAvatar designer={designer} size={40} />
        </span>
        {news?.hasNewContent && <span className={styles.new}>NEW</span>}
      </span>
      <span className={styles.row}>
        <span className={styles.name}>
          <bdi>{name}</bdi>
        </span>
        <span className={styles.count}>
          {designCount}
          <GridView />
        </span>
      </span>
    </Press>
  )
}

/**
 * The library module is imported on the tap, so this card does not load it just by being drawn.
 * The route is worked out at that moment too, by calling `myPatternsRoute`.
 */
async function openPatterns() {
  const { myPatternsRoute } = await import('../../library/my-patterns-route')
  pushNamedRoute(myPatternsRoute())
}

/** The first card leads to the user's own designs. */
export const WorkspaceCard = () => (
  <Press
    className={classes(cards.card, styles.card)}
    aria-label={`Workspace: ${translateKey('designers.open_workshop')}`}
    onClick={openPatterns}
  >
    <span className={classes(cards.picture, styles.picture)}>
      <img className={styles.workspace} src={assetAddress('assets/images/personal_workspace.png')} alt="" />
      <span className={styles.badge}>
        <span className={classes(styles.avatar, styles.own)}>
          <Person />
        </span>
      </span>
    </span>
    <span className={classes(styles.row, styles.ownRow)}>
      <span className={styles.name}>Workspace</span>
      <ArrowForward className={styles.arrow} />
    </span>
  </Press>
)

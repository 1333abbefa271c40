/*
 * Shows a row of icon buttons that open the community pages and the support mail address outside
 * the app. The entries are built once from the deployment settings when the module loads, and the
 * filter for missing addresses runs as the row is drawn.
 */
import Facebook from '@mui/icons-material/Facebook'
import Instagram from '@mui/icons-material/Instagram'
import MailOutline from '@mui/icons-material/MailOutlined'
import Pinterest from '@mui/icons-material/Pinterest'
import Reddit from '@mui/icons-material/Reddit'
import YouTube from '@mui/icons-material/YouTube'
import { deployment } from '../../platform/deployment'
import { openExternalLink } from '../../platform/device/open-link'
import { IconPress } from '../../ui/controls/icon-press'
import { translateKey } from '../../ui/language/language'
import styles from './designers-home.module.css'

const { community, supportAddress } = deployment

/**
 * The array order is the order on screen. Each `name` serves as both the button's label and its
 * React key, so names must differ. The mail entry uses the address itself as its name.
 */
const links = [
  { name: 'Instagram', icon: Instagram, address: community.instagram },
  { name: 'Facebook', icon: Facebook, address: community.facebook },
  { name: supportAddress, icon: MailOutline, address: `mailto:${supportAddress}` },
  { name: 'YouTube', icon: YouTube, address: community.youtube },
  { name: 'Pinterest', icon: Pinterest, address: community.pinterest },
  { name: 'Reddit', icon: Reddit, address: community.reddit },
]

/** Links to the product's communities. Links without a configured address are left out. */
export const CommunityLinks = () => (
  <nav className={styles.links}>
    <p>{translateKey('designers.join_community')}</p>
    <div>
      {links
        .filter(({ address }) => address)
        .map(({ name, icon: Icon, address }) => (
          <IconPress key={name} icon={<Icon />} label={name} onClick={() => openExternalLink(address)} />
        ))}
    </div>
  </nav>
)

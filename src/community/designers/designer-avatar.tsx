/*
 * Renders a round-trip-free fallback chain for one designer: the picture if its address is usable
 * and has not failed to load, else the capital first letter of the name, else a question mark.
 */
import { useState } from 'react'
import { firstCharacters } from '../../basics/characters'
import { httpsUrlOrNone } from '../../basics/record-readers'
import { assetAddress } from '../../platform/assets'
import styles from './designers.module.css'
import type { Designer } from './designers-repository'

interface DesignerAvatarProps {
  readonly designer: Pick<Designer, 'name' | 'avatarUrl'>
  /** In pixels. */
  readonly size: number
}

/** The designer's picture, or the first letter of the name. */
export function DesignerAvatar({ designer: { name, avatarUrl }, size }: DesignerAvatarProps) {
  // Holds the address that failed, not a flag, so a designer with a different address gets a new
  // attempt.
  const [failedAddress, setFailedAddress] = useState<string | null>(null)
  const address = avatarUrl?.startsWith('assets/') ? assetAddress(avatarUrl) : httpsUrlOrNone(avatarUrl)
  return (
    <span className={styles.avatar} style={{ width: size, height: size, fontSize: 0.42 * size }}>
      {address && address !== failedAddress ? (
        <img src={address} alt="" onError={() => setFailedAddress(address)} />
      ) : (
        firstCharacters(name, 1).toUpperCase() || '?'
      )}
    </span>
  )
}

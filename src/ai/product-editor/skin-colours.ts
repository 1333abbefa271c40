/*
 * Gives each skin tone its colour; a missing tone fails type checking.
 */
import type { AiSkinTone } from './product-choices'

export const skinColours: Record<AiSkinTone, string> = {
  fair: '#fde7d5',
  light: '#e8b897',
  medium: '#c68962',
  olive: '#9d6b48',
  deep: '#6b4331',
}

import { translateKey } from '../../ui/language/language'
import type { SourcePicture } from '../source-picture'
import type { ProductChoices } from './product-choices'

type ChosenSize = Pick<ProductChoices, 'widthCm' | 'heightCm' | 'sizeManual'>

/** Rounds to half a centimetre, up to 100 cm. Returns 0 for an unknown size. */
export function roundSizeCm(size = 0): number {
  return size > 0 ? Math.min(100, Math.round(size / 0.5) * 0.5) : 0
}

/** The size that comes with a source picture. Used at the start, after a reset and when the picture is replaced. */
export function measuredSize({ sizeCm }: Pick<SourcePicture, 'sizeCm'>): ChosenSize {
  return { widthCm: roundSizeCm(sizeCm?.width), heightCm: roundSizeCm(sizeCm?.height), sizeManual: false }
}

export const formatSizeCm = (size: number): string => (size > 0 ? size.toFixed(1) : '~')

/** The size and whether it was set by the user, measured or has to be estimated. */
export function productSizeLabel({ widthCm, heightCm, sizeManual }: ChosenSize): string {
  const size = `${formatSizeCm(widthCm)} x ${formatSizeCm(heightCm)} cm`
  if (sizeManual) return `${translateKey('ai_editor.size_manual')}: ${size}`
  if (widthCm > 0 || heightCm > 0) return `${translateKey('ai_editor.size_from_3d')}: ${size}`
  return translateKey('ai_editor.size_estimate_from_image')
}

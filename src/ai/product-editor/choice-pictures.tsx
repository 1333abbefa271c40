/*
 * Supplies the picture that goes with a product type or a kind of hardware. A type gets a
 * photograph, hardware gets a drawing, and an icon steps in where there is neither.
 */
import Block from '@mui/icons-material/Block'
import Category from '@mui/icons-material/CategoryOutlined'
import { useState } from 'react'
import { assetAddress } from '../../platform/assets'
import { HardwareDrawing } from './hardware-drawing'
import type { AiHardware, AiProductType } from './product-choices'

const photographs: Record<Exclude<AiProductType, 'other'>, string> = {
  bracelet: 'bracelet',
  ring: 'ring',
  earrings: 'kite',
  necklace: 'necklace',
  anklet: 'anklet',
  brooch: 'brooch',
}

/** A photograph of a finished piece of this type, or an icon when there is none. */
export function ProductTypePicture({ type }: { readonly type: AiProductType }) {
  // Set when the photograph fails to load and not cleared again, so the icon stays until the
  // component is mounted anew, even if the type changes before that.
  const [isMissing, setMissing] = useState(false)
  if (type === 'other' || isMissing) return <Category />
  return (
    <img
      src={assetAddress(`assets/ai_categories/${photographs[type]}.jpg`)}
      alt=""
      decoding="async"
      draggable={false}
      onError={() => setMissing(true)}
    />
  )
}

export const HardwarePicture = ({ hardware }: { readonly hardware: AiHardware }) =>
  hardware === 'none' ? <Block /> : <HardwareDrawing kind={hardware} />

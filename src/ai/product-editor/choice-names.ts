/*
 * Builds translation keys from the codes of product types, scenes and hardware, so a new code also
 * needs its text; "none" has an accessory key of its own.
 */
import { translateKey } from '../../ui/language/language'
import type { AiHardware, AiProductType, AiSceneStyle } from './product-choices'

export const productTypeName = (type: AiProductType) => translateKey(`ai_editor.product_${type}`)

export const sceneName = (scene: AiSceneStyle) => translateKey(`ai_editor.scene_${scene}`)

export const hardwareName = (hardware: AiHardware) =>
  hardware === 'none'
    ? translateKey('ai_editor.accessory_none')
    : translateKey(`ai_editor.hardware_${hardware}`)

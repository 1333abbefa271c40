/*
 * Turns the user's choices into one prompt string. Notes that are to stand alone take a short
 * route, joined only by a size the user set; otherwise fixed requirements are followed by the
 * product, the scene and the notes. The helpers for scale, hardware and scene return complete
 * lines with their line break, or an empty string where a line is to be left out, so the parts can
 * be joined without a separator. A new helper has to follow the same rule.
 */
import type { StitchStyle } from '../../stitch/stitch-style'
import {
  type AiProductType,
  ageGroups,
  genderLabels,
  hardwareLabels,
  type ProductChoices,
  productTypeLabels,
  sceneLabels,
  skinTones,
} from './product-choices'

/**
 * Used when neither width nor height is known. The `Record` type makes the compiler ask for a
 * phrase for each product type.
 */
const usualScales: Readonly<Record<AiProductType, string>> = {
  bracelet: 'normal wearable bracelet or cuff scale on a wrist',
  ring: 'normal wearable ring scale on a finger',
  earrings: 'earring scale relative to the ear, face, and reference image',
  necklace: 'normal necklace or choker scale around the neck',
  anklet: 'normal anklet scale around the ankle',
  brooch: 'small garment pin or brooch scale',
  other: 'realistic scale for the named item',
}

/** The prompt that goes with the picture of the piece. It is always in English. */
export function composeProductPrompt(choices: ProductChoices, stitch?: StitchStyle): string {
  // Trimmed first, so that notes of spaces alone count as none, both for the short route below and
  // for the `USER NOTES` section.
  const notes = choices.notes.trim()
  if (choices.useOnlyMyPrompt && notes) {
    // A measured size is not added here, only one with `sizeManual` set. If both sides were set to
    // 0, `scaleLine` still adds its sentence for unknown dimensions.
    return choices.sizeManual ? `${notes}\n\nREAL-WORLD SCALE:\n${scaleLine(choices)}` : notes
  }
  return [
    'Create a magazine-quality, cinematic product photo of the handmade beaded jewelry shown in the reference image.\n\n',
    'CRITICAL REQUIREMENTS:\n',
    '- STRICTLY PRESERVE the exact bead pattern, colors, and staggering shown in the reference. Do not alter the beadwork.\n',
    '- The jewelry must have a natural drape and realistic bead texture (glass, matte, or metallic).\n',
    '- Focus on the product! The jewelry must be the hero subject and occupy a large portion of the frame.\n',
    '- Use premium cinematic lighting with nice shadows and beautiful highlights.\n',
    '- Generate a high-resolution (2K) image with a strict 1:1 square aspect ratio.\n\n',
    'PRODUCT DETAILS:\n',
    `- Type: ${productTypeLabel(choices)}\n`,
    scaleLine(choices),
    stitch ? `- Stitch Technique: ${stitch} stitch\n` : '',
    hardwareLine(choices),
    '\nSCENE & STYLING:\n',
    sceneLines(choices),
    notes && `\nUSER NOTES:\n- ${notes}\n`,
  ].join('')
}

/**
 * The custom name counts only for `other`. When it is blank after trimming, the empty string is
 * falsy and the standard label is used.
 */
const productTypeLabel = ({ productType, customType }: ProductChoices) =>
  (productType === 'other' && customType.trim()) || productTypeLabels[productType]

/**
 * An empty phrase from `sizePhrase` means that no side is known. The label then changes from
 * `Real-World Size` to `Real-World Scale`, and the usual scale of the product type takes the place
 * of numbers.
 */
function scaleLine(choices: ProductChoices): string {
  const size = sizePhrase(choices)
  return size
    ? `- Real-World Size: Approximately ${size}. Scale it appropriately so it does not look unnaturally massive.\n`
    : `- Real-World Scale: Exact dimensions are unknown. Infer normal handmade beaded jewelry scale from the product type and reference image (${usualScales[choices.productType]}). Keep it realistic and not oversized.\n`
}

/**
 * A side of 0 is unknown and never reaches the text as a number. Width 4 and height 2.5 give `4.0
 * cm wide by 2.5 cm high`; width 3.5 and height 0 give `3.5 cm wide` and leave the height to the
 * picture.
 */
function sizePhrase({ widthCm, heightCm }: ProductChoices): string {
  const width = `${widthCm.toFixed(1)} cm wide`
  const height = `${heightCm.toFixed(1)} cm high`
  if (widthCm > 0 && heightCm > 0) return `${width} by ${height}`
  if (widthCm > 0) return `${width}, with height inferred from the reference proportions`
  if (heightCm > 0) return `${height}, with width inferred from the reference proportions`
  return ''
}

const hardwareLine = ({ hardware }: ProductChoices) =>
  hardware === 'none'
    ? ''
    : `- Hardware: Seamlessly attach ${hardwareLabels[hardware].toLowerCase()} to the beadwork.\n`

function sceneLines(choices: ProductChoices): string {
  const scene = `- Context: ${sceneLabels[choices.scene]}.`
  // The gender decides here, not the scene: with `none` no person is described, and skin tone and
  // age group are ignored.
  if (choices.gender === 'none') return `${scene} Upscale display, shallow depth of field.\n`
  const skin = choices.skinTone ? skinTones[choices.skinTone].description : 'natural skin tone'
  // The line breaks inside this template literal are part of the prompt. Indenting its second or
  // last line would put those spaces into the text sent to the model.
  return `${scene} Worn perfectly by a ${modelDescription(choices)} (${skin}).
- Keep the model and background as soft, cinematic supporting context. The product is the star.
`
}

function modelDescription({ gender, ageGroup }: ProductChoices): string {
  const person = genderLabels[gender].toLowerCase()
  // Without an age group the result is just `male model`; with one, its word goes before `model`
  // and its span follows after a comma.
  if (!ageGroup) return `${person} model`
  const { word, span } = ageGroups[ageGroup]
  return `${person} ${word} model, ${span}`
}

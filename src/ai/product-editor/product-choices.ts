/** The user's choices for a product picture. The English names in this file are also part of the prompt. */

export const aiProductTypes = [
  'bracelet',
  'ring',
  'earrings',
  'necklace',
  'anklet',
  'brooch',
  'other',
] as const
export type AiProductType = (typeof aiProductTypes)[number]

export const productTypeLabels: Record<AiProductType, string> = {
  bracelet: 'Bracelet',
  ring: 'Ring',
  earrings: 'Earrings',
  necklace: 'Necklace',
  anklet: 'Anklet',
  brooch: 'Brooch',
  other: 'Other',
}

export const aiSceneStyles = [
  'productShowcaseModel',
  'productShowcaseBoutique',
  'lifestyleCasual',
  'lifestyleElegant',
  'wedding',
  'party',
] as const
export type AiSceneStyle = (typeof aiSceneStyles)[number]

export const sceneLabels: Record<AiSceneStyle, string> = {
  productShowcaseModel: 'Product Showcase',
  productShowcaseBoutique: 'Boutique Display',
  lifestyleCasual: 'Lifestyle - Casual',
  lifestyleElegant: 'Smart Casual',
  wedding: 'Wedding',
  party: 'Party/Soirée',
}

const aiModelGenders = ['male', 'female', 'none'] as const
export type AiModelGender = (typeof aiModelGenders)[number]

export const genderLabels: Record<AiModelGender, string> = {
  male: 'Male',
  female: 'Female',
  none: 'No Model',
}

export const aiSkinTones = ['fair', 'light', 'medium', 'olive', 'deep'] as const
export type AiSkinTone = (typeof aiSkinTones)[number]

export const skinTones: Record<AiSkinTone, { readonly label: string; readonly description: string }> = {
  fair: { label: 'Fair', description: 'light beige skin tone with peachy undertones' },
  light: { label: 'Light', description: 'light skin tone with warm golden undertones' },
  medium: { label: 'Medium', description: 'medium tan skin tone with warm bronze undertones' },
  olive: { label: 'Olive', description: 'olive skin tone with neutral brown undertones' },
  deep: { label: 'Deep', description: 'deep rich brown skin tone with warm mahogany undertones' },
}

export const aiAgeGroups = ['child', 'teenager', 'adult', 'mature'] as const
export type AiAgeGroup = (typeof aiAgeGroups)[number]

export const ageGroups: Record<
  AiAgeGroup,
  { readonly label: string; readonly word: string; readonly span: string }
> = {
  child: { label: 'Young', word: 'kid', span: 'under 12 years old' },
  teenager: { label: 'Teen', word: 'teenager', span: '12 to 18 years old' },
  adult: { label: 'Adult', word: 'adult', span: '19 to 30 years old' },
  mature: { label: 'Mature', word: 'mature adult', span: 'over 40 years old' },
}

export type AiHardware =
  | 'earringHook'
  | 'earringStud'
  | 'earringHoop'
  | 'necklaceDelicateChain'
  | 'necklaceCableChain'
  | 'necklaceBeadedChain'
  | 'none'

export const hardwareLabels: Record<AiHardware, string> = {
  earringHook: 'Hook Earrings',
  earringStud: 'Stud Earrings',
  earringHoop: 'Hoop Earrings',
  necklaceDelicateChain: 'Delicate Chain',
  necklaceCableChain: 'Cable Chain',
  necklaceBeadedChain: 'Beaded Extension',
  none: 'No Added Hardware',
}

const earringHardware: readonly AiHardware[] = ['none', 'earringHook', 'earringStud', 'earringHoop']
const necklaceHardware: readonly AiHardware[] = [
  'none',
  'necklaceDelicateChain',
  'necklaceCableChain',
  'necklaceBeadedChain',
]

/** The hardware that can be added to a type of piece. */
export const accessoryOptions = (type: AiProductType): readonly AiHardware[] =>
  type === 'earrings' ? earringHardware : necklaceHardware

export const needsAccessorySelection = (type: AiProductType) => type === 'earrings' || type === 'necklace'

export interface ProductChoices {
  readonly productType: AiProductType
  /** The name of a piece of type "other", as typed. */
  readonly customType: string
  readonly scene: AiSceneStyle
  readonly gender: AiModelGender
  /** Skin tone and age group are set only when a person wears the piece. */
  readonly skinTone?: AiSkinTone
  readonly ageGroup?: AiAgeGroup
  readonly hardware: AiHardware
  /** In centimetres; 0 when unknown. */
  readonly widthCm: number
  readonly heightCm: number
  /** True when the user has set the size. */
  readonly sizeManual: boolean
  /** As typed. */
  readonly notes: string
  /** Sends the notes as the whole prompt, with the size if the user has set it. */
  readonly useOnlyMyPrompt: boolean
}

export const defaultChoices: ProductChoices = {
  productType: 'bracelet',
  customType: '',
  scene: 'productShowcaseModel',
  gender: 'female',
  skinTone: 'medium',
  ageGroup: 'adult',
  hardware: 'none',
  widthCm: 0,
  heightCm: 0,
  sizeManual: false,
  notes: '',
  useOnlyMyPrompt: false,
}

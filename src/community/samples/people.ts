/** The authors of the sample designs, each with a style of their own. */
export const samplePeople = [
  {
    id: 'mira',
    name: 'Mira',
    bio: 'Flowers, fruit and whatever else grows in a garden.',
    rating: 4.8,
  },
  {
    id: 'tomas',
    name: 'Tomas',
    bio: 'Old carpets, straight lines and a ruler.',
    rating: 4.6,
  },
  {
    id: 'nilufar',
    name: 'نیلوفر',
    bio: 'Small creatures that like to sit at an ear.',
    rating: 4.9,
  },
  {
    id: 'ines',
    name: 'Ines',
    bio: 'Pictures that run around the wrist, and colours on their way into each other.',
    rating: 4.5,
  },
  {
    id: 'pauline',
    name: 'Pauline',
    bio: 'Stars, ropes and balls: everything that has more than one side.',
    rating: 4.7,
  },
] as const

/** The partner brand is also a designer. Its id is set in the remote values. */
export const sampleBrand = {
  id: 'corvel_designer_id_1',
  name: 'Corvel Beads',
  rating: 5,
  brandShowcase: { featuredCollectionId: 'corvel-classics', youtubePlaylistId: 'corvel-beads' },
}

/**
 * A collection before its designs are known. The list of design ids is not written here:
 * `sampleDocuments` gathers it from the designs that name this collection, and adds the view
 * count, the time and the public flag.
 */
interface SampleCollection {
  /**
   * Must be unique, as it becomes the document's path, and must equal the collection named in the
   * second line of a design's entry in designs.txt.
   */
  readonly id: string
  /**
   * The id of one of `samplePeople` or of `sampleBrand`. It is also copied to each design of the
   * collection and decides whose `designCount` the designs add to.
   */
  readonly designerId: string
  readonly name: string
  readonly tags: readonly string[]
}

// biome-ignore format: one collection a line.
export const sampleCollections: readonly SampleCollection[] = [
  { id: 'garden-bands', designerId: 'mira', name: 'Garden bands', tags: ['flowers', 'bracelet', 'summer'] },
  { id: 'orchard', designerId: 'mira', name: 'The orchard', tags: ['fruit', 'summer'] },
  { id: 'carpets', designerId: 'tomas', name: 'Carpets for the wrist', tags: ['geometric', 'bracelet'] },
  { id: 'woven-in-drops', designerId: 'tomas', name: 'Woven in drops', tags: ['peyote', 'brick', 'bracelet'] },
  { id: 'little-creatures', designerId: 'nilufar', name: 'Little creatures', tags: ['animals', 'earrings'] },
  { id: 'sun-moon-luck', designerId: 'nilufar', name: 'Sun, moon and luck', tags: ['charms', 'earrings'] },
  { id: 'fringes-leaves', designerId: 'nilufar', name: 'Fringes and leaves', tags: ['long', 'earrings'] },
  { id: 'around-the-wrist', designerId: 'ines', name: 'Around the wrist', tags: ['pictures', 'cuff'] },
  { id: 'drifting-colours', designerId: 'ines', name: 'Drifting colours', tags: ['calm', 'bracelet'] },
  { id: 'window-stars', designerId: 'pauline', name: 'Stars for the window', tags: ['stars', 'winter'] },
  { id: 'ropes-balls', designerId: 'pauline', name: 'Ropes and balls', tags: ['crochet', 'round'] },
  { id: 'corvel-classics', designerId: sampleBrand.id, name: 'Corvel classics', tags: ['gold', 'deco'] },
]

/**
 * The offers of the partner brand. Their order matters, because the position becomes
 * `displayOrder`: "five-tubes" gets 0 and "new-colours" gets 2. The id is not stored in the
 * record. It names the document and the picture, as in "/offers/gold.jpg", so renaming one means
 * renaming the picture in the partner shop too.
 */
export const sampleOffers = [
  {
    id: 'five-tubes',
    title: 'Autumn in five tubes',
    description: 'Rust, ochre, moss, plum and gold. Five for the price of four.',
  },
  {
    id: 'gold',
    title: 'Gold that stays gold',
    description: 'Plated beads that keep their shine on the skin.',
  },
  { id: 'new-colours', title: 'Twelve new colours this month', description: null },
] as const

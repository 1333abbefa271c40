import type { Argb } from '../../basics/argb'
import type { DocumentMetadata, WrittenMaterial } from '../../editor/state/document-words'
import type { MaterialEntry } from '../../instructions/word-chart/materials'
import type { WrittenMetadata } from './document-metadata'
import type { MaterialOverride } from './document-settings'

const changed = (written: string, own: string) => (written.trim() === own ? null : written.trim())

/** The codes and names that the user has changed. An emptied field stays empty in the document. */
export function materialOverrides(
  materials: readonly MaterialEntry[],
  written: ReadonlyMap<Argb, WrittenMaterial>,
): ReadonlyMap<Argb, MaterialOverride> {
  return new Map(
    materials.flatMap(({ color, code, name }) => {
      const fields = written.get(color)
      if (!fields) return []
      const override = { code: changed(fields.code, code), name: changed(fields.name, name) }
      return override.code === null && override.name === null ? [] : [[color, override]]
    }),
  )
}

export function correctedMaterials(
  materials: readonly MaterialEntry[],
  overrides: ReadonlyMap<Argb, MaterialOverride>,
): MaterialEntry[] {
  return materials.map((material) => {
    const { code, name } = overrides.get(material.color) ?? { code: null, name: null }
    return { ...material, code: code ?? material.code, name: name ?? material.name }
  })
}

/** The facts about the piece that the user has changed. An emptied field falls back to the original text. */
export function metadataOverrides(written: WrittenMetadata, own: WrittenMetadata): DocumentMetadata {
  const override = (key: keyof DocumentMetadata) => changed(written[key], own[key]) || null
  return {
    dimensions: override('dimensions'),
    stitch: override('stitch'),
    sizeCm: override('sizeCm'),
    sizeIn: override('sizeIn'),
  }
}

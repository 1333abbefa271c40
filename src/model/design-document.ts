import { localIsoText, longAgo } from '../basics/date-time'
import { columnCount, type Grid, rowCount } from '../basics/grid'
import { perObject } from '../basics/per-object'
import {
  readFlag,
  readInt,
  readJson,
  readMember,
  readRecordText,
  readTextList,
  readTime,
  type StoredRecord,
} from '../basics/record-readers'
import { type DesignBeadSize, defaultDesignBeadSize } from '../stitch/bead-size/bead-sizes'
import { readDesignBeadSize, storedBeadSize } from '../stitch/bead-size/stored-bead-size'
import { layoutFromJson, layoutToJson, type StaggerLayout } from '../stitch/stagger-layout'
import { type StitchStyle, stitchStyles } from '../stitch/stitch-style'
import { gridTexts } from './grid-texts'

/**
 * A design as it is stored, uploaded and shared: one record whose fields are parsed on access. Keys that this version
 * does not know are kept. Immutable: `with` and the setters return a new document. Read the beads with `gridAsColors`,
 * the layout with `designStaggerLayout`.
 */
export class DesignDocument {
  private constructor(readonly data: StoredRecord) {}

  /** From a box, a file or the cloud. */
  static fromMap(record: StoredRecord): DesignDocument {
    return new DesignDocument({ ...record })
  }

  get id(): string | null {
    return readRecordText(this.data.id)
  }
  get name(): string {
    return typeof this.data.name === 'string' ? this.data.name : 'Untitled'
  }
  get rows(): number {
    return readInt(this.data.rows, 0)
  }
  get columns(): number {
    return readInt(this.data.columns, 0)
  }
  get stitchStyle(): StitchStyle {
    const { stitchStyle, peyoteStyle } = this.data
    // The oldest designs only stored whether they were peyote.
    if (!stitchStyle) return peyoteStyle === true ? 'peyote' : 'loom'
    return readMember(stitchStyles, stitchStyle, 'loom')
  }
  get createdAt(): Date {
    return readTime(this.data.createdAt, longAgo)
  }
  /** The time of the last write, as a text that differs each time. */
  get lastUpdated(): string | null {
    return readRecordText(this.data.lastUpdated)
  }
  get designerId(): string | null {
    return readRecordText(this.data.designerId)
  }
  get collectionId(): string | null {
    return readRecordText(this.data.collectionId)
  }
  get isPublic(): boolean {
    return readFlag(this.data.isPublic)
  }
  get numLikes(): number {
    return readInt(this.data.numLikes, 0)
  }
  get tags(): string[] {
    return readTextList(this.data.tags)
  }
  get thumbnailUrl(): string | null {
    return readRecordText(this.data.thumbnailUrl)
  }
  /** The id of its layout in the layout catalogue. */
  get patternId(): string | null {
    return readRecordText(this.data.patternId)
  }
  get customInstructionsJson(): string | null {
    return readRecordText(this.data.customInstructionsJson)
  }
  /** Where the design came from, "orvane_share" for example. */
  get origin(): string | null {
    return readRecordText(this.data.origin)
  }
  get beadSize(): DesignBeadSize | null {
    return readDesignBeadSize(this.data)
  }
  get beadSizeOrDefault(): DesignBeadSize {
    return this.beadSize ?? defaultDesignBeadSize
  }

  /** A copy with the given keys changed; `undefined` removes a key. */
  with(changes: StoredRecord): DesignDocument {
    const changed = Object.entries({ ...this.data, ...changes }).filter(([, value]) => value !== undefined)
    return new DesignDocument(Object.fromEntries(changed))
  }

  setBeadSize(size: DesignBeadSize): DesignDocument {
    return this.with(storedBeadSize(size))
  }

  setCustomInstructionsJson(json: string | null): DesignDocument {
    return this.with({ customInstructionsJson: json })
  }
}

interface NewDesign {
  readonly id?: string | null
  readonly name: string
  readonly grid: Grid
  readonly stitchStyle: StitchStyle
  readonly createdAt: Date
  readonly designerId?: string | null
  readonly collectionId?: string | null
  readonly isPublic?: boolean
  readonly numLikes?: number
  readonly tags?: readonly string[]
  readonly thumbnailUrl?: string | null
  readonly staggerLayout?: StaggerLayout | null
  readonly patternId?: string | null
  readonly beadSize?: DesignBeadSize | null
}

/** Contains the older form of the cells only, until `saveWithCompactPattern` adds the compact one. */
export function newDesignDocument(design: NewDesign): DesignDocument {
  return DesignDocument.fromMap({
    id: design.id ?? null,
    name: design.name,
    rows: rowCount(design.grid),
    columns: columnCount(design.grid),
    stitchStyle: design.stitchStyle,
    gridColors: gridTexts(design.grid),
    createdAt: localIsoText(design.createdAt.getTime() * 1000),
    designerId: design.designerId ?? null,
    collectionId: design.collectionId ?? null,
    isPublic: design.isPublic ?? false,
    numLikes: design.numLikes ?? 0,
    tags: design.tags ?? [],
    thumbnailUrl: design.thumbnailUrl ?? null,
    staggerLayoutJson: design.staggerLayout ? JSON.stringify(layoutToJson(design.staggerLayout)) : null,
    patternId: design.patternId ?? null,
    ...(design.beadSize && storedBeadSize(design.beadSize)),
  })
}

/** The layout of the beads, or null when it is missing or unreadable. */
export const designStaggerLayout = perObject((design: DesignDocument): StaggerLayout | null =>
  layoutFromJson(readJson(design.data.staggerLayoutJson)),
)

/** The time of the last save or move to a folder, in milliseconds. Older versions only wrote "lastUpdated". */
export const savedAtOf = (record: StoredRecord): number =>
  readInt(record.savedAt, null) ?? readTime(record.lastUpdated, longAgo).getTime()

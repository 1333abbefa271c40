import type { Texture, Vector3 } from 'three'

/** What all glass materials of a studio share. */
export interface StudioLight {
  readonly reflections: Texture
  readonly towardsKeyLight: Vector3
  /** In millimetres. Changes with the piece. */
  readonly beadDiameter: { value: number }
}

import { canonicalCode } from './photo-manifest'

const maxPhotos = 100

/** Holds the last photographs. A new one replaces the oldest. */
export class PhotoCache {
  readonly #photos = new Map<string, Uint8Array>()

  get(code: string): Uint8Array | undefined {
    return this.#photos.get(canonicalCode(code))
  }

  put(code: string, photo: Uint8Array): void {
    const key = canonicalCode(code)
    const [oldest] = this.#photos.keys()
    if (this.#photos.size >= maxPhotos && !this.#photos.has(key)) this.#photos.delete(oldest)
    this.#photos.set(key, photo)
  }
}

/** Shared by everything that shows photographs, while the page is open. */
export const beadPhotoTileCache = new PhotoCache()

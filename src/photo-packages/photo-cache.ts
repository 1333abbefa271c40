import { canonicalCode } from './photo-manifest'

const mostPhotos = 100

/** The last photographs. The oldest makes room for a new one. */
export class PhotoCache {
  readonly #photos = new Map<string, Uint8Array>()

  get(code: string): Uint8Array | undefined {
    return this.#photos.get(canonicalCode(code))
  }

  put(code: string, photo: Uint8Array): void {
    const key = canonicalCode(code)
    const [oldest] = this.#photos.keys()
    if (this.#photos.size >= mostPhotos && !this.#photos.has(key)) this.#photos.delete(oldest)
    this.#photos.set(key, photo)
  }
}

/** For whatever shows photographs, for as long as the page is open. */
export const beadPhotoTileCache = new PhotoCache()

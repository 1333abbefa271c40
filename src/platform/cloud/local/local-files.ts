/*
 * Stores uploaded files as blobs in the local database and hands them out as data URLs. An upload
 * checks the visitor's rights, stores the blob under its path and then reads it back through
 * `downloadAddress`, so both ways give the same kind of address.
 */
import { encodeBase64 } from '../../../basics/base64'
import type { CloudFiles } from '../cloud'
import { CloudError } from '../cloud-error'
import { mayUpload, type Visitor } from './access-rules'
import type { LocalDatabase } from './local-database'

/**
 * `open` is taken out of the database object and called without it, so it must not depend on
 * `this`.
 */
export function localFiles({ open }: LocalDatabase, visitor: () => Visitor): CloudFiles {
  async function downloadAddress(path: string): Promise<string> {
    const { stores } = await open()
    const file = await stores.get('files', path)
    if (!file) throw new CloudError('object-not-found', `There is no file ${path}.`)
    return toDataAddress(file)
  }

  return {
    async upload(path, { bytes, contentType, onProgress }) {
      if (!mayUpload(visitor(), path))
        throw new CloudError('unauthorized', 'Only administrators upload files.')
      // Progress has just two steps, none and all, since the blob is stored in one piece.
      onProgress?.(0, bytes.length)
      const { stores } = await open()
      await stores.put('files', new Blob([bytes], { type: contentType }), path)
      onProgress?.(bytes.length, bytes.length)
      return downloadAddress(path)
    },
    downloadAddress,
  }
}

/** A data URL stays valid after a reload and inside any document. */
async function toDataAddress(file: Blob): Promise<string> {
  return `data:${file.type};base64,${encodeBase64(new Uint8Array(await file.arrayBuffer()))}`
}

import { encodeBase64 } from '../../base64'
import type { CloudFiles } from '../cloud'
import { CloudError } from '../cloud-error'
import { mayUpload, type Visitor } from './access-rules'
import type { LocalDatabase } from './local-database'

export function localFiles({ stores }: LocalDatabase, visitor: () => Visitor): CloudFiles {
  async function downloadAddress(path: string): Promise<string> {
    const stored = await stores.get('files', path)
    if (!stored) throw new CloudError('object-not-found', `There is no file ${path}.`)
    return toDataAddress(stored.content)
  }

  return {
    async upload(path, { bytes, contentType, metadata = {}, onProgress }) {
      if (!mayUpload(visitor(), path))
        throw new CloudError('unauthorized', 'Only administrators upload files.')
      onProgress?.(0, bytes.length)
      await stores.put('files', { content: new Blob([bytes], { type: contentType }), metadata }, path)
      onProgress?.(bytes.length, bytes.length)
      return downloadAddress(path)
    },
    downloadAddress,
  }
}

/** The file itself as an address: it stays readable after a reload and inside any document. */
async function toDataAddress(content: Blob): Promise<string> {
  return `data:${content.type};base64,${encodeBase64(new Uint8Array(await content.arrayBuffer()))}`
}

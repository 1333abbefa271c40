/*
 * Keeps files in IndexedDB as numbered pieces, with one record per file that holds its length,
 * time and current copy. A writer fills the copy that is not current, and finishing switches the
 * record to it before the old pieces go. Reads start from the record, so they do not see a write
 * that is still under way. All operations share one connection, which is opened on first use and
 * again after it was terminated or failed to open.
 */
import { type DBSchema, type IDBPDatabase, openDB } from 'idb'
import type { DeviceFiles, FileWriter } from './stored-files'

const databaseName = 'orvane-files'

/** In bytes. Files are split, because photographs of beads are read from the middle of a large file. */
const pieceLength = 1 << 20

interface StoredFile {
  readonly length: number
  readonly modified: Date
  /**
   * Says which of two copies is the current one. A new version is written to the other copy, which then replaces it.
   */
  readonly form: 0 | 1
}

interface FileStores extends DBSchema {
  files: { key: string; value: StoredFile }
  /**
   * Array keys sort by name, then form, then place, so the pieces of one copy lie next to each
   * other and one key range covers them.
   */
  pieces: { key: [name: string, form: number, place: number]; value: Uint8Array<ArrayBuffer> }
}

/** Opens the database, but aborts when that would create it. Not every browser can list its databases. */
export const hasDatabaseFiles = () =>
  new Promise<boolean>((resolve) => {
    const request = indexedDB.open(databaseName)
    // Without a version number, an upgrade is needed only if the database does not exist. Aborting
    // it undoes the creation and leads to `onerror`, which answers false.
    request.onupgradeneeded = () => request.transaction!.abort()
    request.onerror = () => resolve(false)
    request.onsuccess = () => {
      request.result.close()
      resolve(true)
    }
  })

/** Files in a database, for browsers without a writable file system. */
export function databaseFiles(): DeviceFiles {
  let opened: Promise<IDBPDatabase<FileStores>> | undefined
  function database() {
    opened ??= openDB<FileStores>(databaseName, 1, {
      upgrade(db) {
        db.createObjectStore('files')
        db.createObjectStore('pieces')
      },
      terminated: () => (opened = undefined),
    })
    // A failed opening is forgotten so that the next call tries again. The current caller still
    // gets the rejection.
    opened.catch(() => (opened = undefined))
    return opened
  }

  async function stored(name: string): Promise<StoredFile> {
    const file = await (await database()).get('files', name)
    if (!file) throw new DOMException(`There is no file ${name}.`, 'NotFoundError')
    return file
  }

  async function readBytes(name: string, from = 0, to = Number.POSITIVE_INFINITY) {
    const { length, form } = await stored(name)
    const [start, end] = [Math.min(from, length), Math.min(to, length)]
    const bytes = new Uint8Array(Math.max(0, end - start))
    for (let at = start; at < end; ) {
      const place = Math.floor(at / pieceLength)
      const piece = await (await database()).get('pieces', [name, form, place])
      if (!piece) throw new DOMException(`The file ${name} is not whole.`, 'NotReadableError')
      // `subarray` cuts off at the end of the piece. Reading 1,048,570 to 1,048,580 takes 6 bytes
      // from place 0, then `at` is 1,048,576 and the remaining 4 come from the start of place 1.
      const part = piece.subarray(at - place * pieceLength, end - place * pieceLength)
      bytes.set(part, at - start)
      at += part.length
    }
    return bytes
  }

  async function removePieces(name: string, form: number): Promise<void> {
    const all = IDBKeyRange.bound([name, form, 0], [name, form, Number.POSITIVE_INFINITY])
    await (await database()).delete('pieces', all)
  }

  async function openWriter(name: string): Promise<FileWriter> {
    // A new name starts with form 0. After that the forms alternate, so the current copy is not
    // touched.
    const form = (await (await database()).get('files', name))?.form === 0 ? 1 : 0
    await removePieces(name, form) // pieces of an interrupted write
    let length = 0
    let waiting = new Uint8Array(pieceLength)
    const store = async (piece: Uint8Array<ArrayBuffer>) => {
      // `length` already includes this piece. The first full one gives 1 - 1 = 0, and a last piece
      // of 4 bytes after it gives 2 - 1 = 1.
      const place = Math.ceil(length / pieceLength) - 1
      await (await database()).put('pieces', piece, [name, form, place])
    }
    return {
      async write(piece) {
        for (let at = 0; at < piece.length; ) {
          const filled = length % pieceLength
          // Takes no more than still fits. With 700,001 bytes waiting, the next 700,001 are split:
          // 348,575 complete the piece and 351,426 begin a new one.
          const part = piece.subarray(at, at + pieceLength - filled)
          waiting.set(part, filled)
          at += part.length
          length += part.length
          if (length % pieceLength > 0) continue
          await store(waiting)
          waiting = new Uint8Array(pieceLength)
        }
      },
      async finish() {
        // `slice` copies the filled part, because storing a mere view would store its whole
        // buffer. At an exact multiple of the piece length nothing is left to store.
        if (length % pieceLength > 0) await store(waiting.slice(0, length % pieceLength))
        // This put makes the new version current. If the page closes before the old pieces are
        // removed, the next writer clears them, since it uses that form.
        await (await database()).put('files', { length, modified: new Date(), form }, name)
        await removePieces(name, 1 - form)
      },
      abandon: () => removePieces(name, form),
    }
  }

  return {
    async details(name) {
      const file = await (await database()).get('files', name)
      // An empty file counts as missing.
      return file?.length ? { length: file.length, modified: file.modified } : null
    },
    readBytes,
    readText: async (name) => new TextDecoder().decode(await readBytes(name)),
    async write(name, content) {
      const writer = await openWriter(name)
      await writer.write(typeof content === 'string' ? new TextEncoder().encode(content) : content)
      await writer.finish()
    },
    openWriter,
    async delete(name) {
      // The record goes first, so that the file is gone for readers even if removing its pieces is
      // interrupted.
      await (await database()).delete('files', name)
      for (const form of [0, 1]) await removePieces(name, form)
    },
  }
}

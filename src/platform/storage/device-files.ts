/*
 * Chooses between the browser's file system and a database, and hides the choice behind one set of
 * methods that wait for it. Files rescued by an earlier page are restored before any of these
 * calls goes through. A plain `write` is also tracked until it settles and is rescued when the
 * page has lost its database. `deviceFiles` shares one instance for the whole page, which tests
 * can replace with files in memory.
 */
import { registerStorage } from '../device/page-life'
import { errorText, log, logError } from '../log'
import { isDatabaseLost } from './database'
import { databaseFiles, hasDatabaseFiles } from './database-files'
import { rescueFile, restoreRescuedFiles } from './rescued-writes'
import type { DeviceFiles, FileWriter } from './stored-files'

let files: DeviceFiles | null = null

export function deviceFiles(): DeviceFiles {
  files ??= openDeviceFiles()
  return files
}

/**
 * Uses the browser's private file system. A database replaces it on older iPhones, where pages cannot write to it, and
 * in private windows without one. A device that has started with the database keeps it.
 */
export function openDeviceFiles(): DeviceFiles {
  const chosen = chooseFiles().then(async (files) => {
    // Restoring first keeps an old rescued file from overwriting a newer one written by this page.
    // A failure is only logged, so the other files remain usable.
    await restoreRescuedFiles(files.write).catch((error) =>
      logError('A file that an earlier page could not store is still waiting: ', error),
    )
    return files
  })
  return {
    details: async (name) => (await chosen).details(name),
    readBytes: async (...part) => (await chosen).readBytes(...part),
    readText: async (name) => (await chosen).readText(name),
    write: (name, content) => beforeReload(writeOrRescue(chosen, name, content)),
    // What goes through a writer is neither rescued nor among the writes that `storeEverything`
    // waits for.
    openWriter: async (name) => (await chosen).openWriter(name),
    delete: async (name) => (await chosen).delete(name),
  }
}

async function chooseFiles(): Promise<DeviceFiles> {
  try {
    // Where `FileSystemFileHandle` does not exist, this line throws, and the catch below leads to
    // the database.
    const canWrite = 'createWritable' in FileSystemFileHandle.prototype
    // Called only to see whether it rejects, as it may although the API exists.
    await navigator.storage.getDirectory()
    // An existing database wins even if the browser can now write files, because the files already
    // stored in it would otherwise seem lost.
    if (canWrite && !(await hasDatabaseFiles())) return browserFiles()
  } catch (error) {
    log(`This browser has no files of its own: ${errorText(error)}`)
  }
  return databaseFiles()
}

/** Writes that `storeEverything` waits for. */
const unfinished = new Set<Promise<void>>()

// Failed writes count as done here; their callers receive the errors.
registerStorage(async () => void (await Promise.allSettled(unfinished)))

function beforeReload(written: Promise<void>): Promise<void> {
  const done = () => unfinished.delete(written)
  unfinished.add(written)
  // Passing `done` twice also handles a rejection on this branch. The caller still sees it through
  // `written`.
  written.then(done, done)
  return written
}

/** When this page can no longer store anything, keeps the file for the next page. */
async function writeOrRescue(
  chosen: Promise<DeviceFiles>,
  name: string,
  content: string | Uint8Array<ArrayBuffer>,
): Promise<void> {
  try {
    await (await chosen).write(name, content)
  } catch (error) {
    // Other failures, such as a full disk, go to the caller. After a rescue the write resolves as
    // if it had been stored.
    if (!(await isDatabaseLost())) throw error
    await rescueFile(name, content)
  }
}

/** Starts with empty files in memory, for tests. */
export function openMemoryFiles(): void {
  files = memoryFiles()
}

/** Files in the private file system that the browser gives each site. */
export function browserFiles(): DeviceFiles {
  async function open(name: string): Promise<File> {
    const { folder, file } = await placeOf(name, false)
    return (await folder.getFileHandle(file)).getFile()
  }

  async function openWriter(name: string): Promise<FileWriter> {
    const { folder, file } = await placeOf(name, true)
    const handle = await folder.getFileHandle(file, { create: true })
    // The stream writes to a temporary copy that replaces the file on `close`, so the old content
    // stays readable until then.
    const stream = await handle.createWritable()
    return {
      write: (piece) => stream.write(piece),
      finish: () => stream.close(),
      async abandon() {
        await stream.abort()
        // For a new name, `getFileHandle` has already created an empty entry, which aborting the
        // stream leaves behind. A file with earlier content is kept.
        if ((await handle.getFile()).size === 0) await folder.removeEntry(file)
      },
    }
  }

  return {
    async details(name) {
      const file = await nullIfMissing(open(name))
      // Size 0 counts as missing, which also hides the empty entry of a new file that is still
      // being written.
      return file?.size ? { length: file.size, modified: new Date(file.lastModified) } : null
    },
    async readBytes(name, from, to) {
      // Slicing the file first reads only the wanted range. Without `to` it reads to the end, and
      // a `to` past the end is cut off.
      return new Uint8Array(await (await open(name)).slice(from, to).arrayBuffer())
    },
    readText: async (name) => (await open(name)).text(),
    async write(name, content) {
      const writer = await openWriter(name)
      try {
        await writer.write(bytesOf(content))
        await writer.finish()
      } catch (error) {
        // A failure while cleaning up is ignored so that the caller gets the error that caused it.
        await writer.abandon().catch(() => {})
        throw error
      }
    },
    openWriter,
    async delete(name) {
      // A missing folder is as good as a missing file. The folders themselves stay.
      await nullIfMissing(placeOf(name, false).then(({ folder, file }) => folder.removeEntry(file)))
    },
  }
}

async function placeOf(name: string, create: boolean) {
  const folders = name.split('/')
  // For `photographs/package.bin` the file is `package.bin` and the folder `photographs`. A name
  // without a slash lies in the root folder.
  const file = folders.pop()!
  let folder = await navigator.storage.getDirectory()
  for (const next of folders) folder = await folder.getDirectoryHandle(next, { create })
  return { folder, file }
}

async function nullIfMissing<T>(answer: Promise<T>): Promise<T | null> {
  try {
    return await answer
  } catch (error) {
    // Only a missing file or folder becomes null. Other errors must not look like an absent file.
    if ((error as Error).name === 'NotFoundError') return null
    throw error
  }
}

const bytesOf = (content: string | Uint8Array<ArrayBuffer>) =>
  typeof content === 'string' ? new TextEncoder().encode(content) : content

export function memoryFiles(): DeviceFiles {
  const stored = new Map<string, { readonly bytes: Uint8Array<ArrayBuffer>; readonly modified: Date }>()

  function bytesAt(name: string): Uint8Array<ArrayBuffer> {
    const file = stored.get(name)
    if (!file) throw new DOMException(`There is no file ${name}.`, 'NotFoundError')
    return file.bytes
  }

  const write = async (name: string, content: string | Uint8Array<ArrayBuffer>) => {
    // Stores a copy, so that the caller may go on changing its array.
    stored.set(name, { bytes: bytesOf(content).slice(), modified: new Date() })
  }

  return {
    async details(name) {
      const file = stored.get(name)
      return file ? { length: file.bytes.length, modified: file.modified } : null
    },
    readBytes: async (name, from, to) => bytesAt(name).slice(from, to),
    readText: async (name) => new TextDecoder().decode(bytesAt(name)),
    write,
    async openWriter(name) {
      const pieces: Uint8Array<ArrayBuffer>[] = []
      return {
        // The copy is necessary because a download reuses one buffer for all its pieces.
        write: async (piece) => void pieces.push(piece.slice()),
        finish: async () => write(name, new Uint8Array(await new Blob(pieces).arrayBuffer())),
        abandon: async () => {},
      }
    },
    delete: async (name) => void stored.delete(name),
  }
}

import { isRecord } from '../basics/record-readers'
import { DesignDocument } from '../model/design-document'
import { assetAddress, assetExists } from '../platform/assets'
import { ownBox } from '../platform/storage/own-entries'

/** The preference in which older versions stored designs, each as a JSON text. */
const key = 'designs'

/** Newest first. Throws when one of them cannot be read, so that the list is never incomplete. */
export function loadMyDesigns(): DesignDocument[] {
  return readStored().sort((one, other) => other.createdAt.getTime() - one.createdAt.getTime())
}

function readStored(): DesignDocument[] {
  return (ownBox('preferences').get<readonly string[]>(key) ?? []).map((text) => {
    const record: unknown = JSON.parse(text)
    if (!isRecord(record)) throw new Error('A stored text is no design.')
    return DesignDocument.fromMap(record)
  })
}

/** Deletes the design and all others with the same id, or the same name and date. Returns the remaining designs. */
export async function deleteMyDesign(design: DesignDocument): Promise<DesignDocument[]> {
  const isSame = (other: DesignDocument) =>
    (other.id !== null && other.id === design.id) ||
    (other.name === design.name && other.createdAt.getTime() === design.createdAt.getTime())
  const left = readStored().filter((other) => !isSame(other))
  await ownBox('preferences').put(
    key,
    left.map(({ data }) => JSON.stringify(data)),
  )
  return loadMyDesigns()
}

/** The address of the picture that is included for designs of this name, or null. */
export async function includedPicture(name: string): Promise<string | null> {
  for (const ending of ['png', 'jpg']) {
    const path = `assets/images/${encodeURIComponent(name)}.${ending}`
    if (await assetExists(path)) return assetAddress(path)
  }
  return null
}

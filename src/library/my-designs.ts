import { isRecord } from '../basics/record-readers'
import { DesignDocument } from '../model/design-document'
import { assetAddress, assetExists } from '../platform/assets'
import { ownBox } from '../platform/storage/own-entries'

/** Designs that older versions kept on the device alone, each a JSON text. */
const key = 'designs'

/** Newest first. Fails when one of them cannot be read: then nothing is shown in part. */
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

/** Equal ones go together. Answers those that are left. */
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

/** The picture that is delivered for designs of this name, if there is one. */
export async function deliveredPicture(name: string): Promise<string | null> {
  for (const ending of ['png', 'jpg']) {
    const path = `assets/images/${encodeURIComponent(name)}.${ending}`
    if (await assetExists(path)) return assetAddress(path)
  }
  return null
}

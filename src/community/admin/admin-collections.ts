/*
 * Turns a collection into the texts of a form and back, and saves the result. `saveCollection`
 * tidies the fields, writes to the cloud, drops the cached pictures and then updates the copy on
 * the device. This order matters: when the cloud refuses, the error leaves the function before
 * anything on the device has changed.
 */
import { localIsoText, longAgo } from '../../basics/date-time'
import { readTime } from '../../basics/record-readers'
import { type CloudRecord, CloudTime, FieldChange } from '../../platform/cloud/cloud'
import { cloud } from '../../platform/cloud/current-cloud'
import { storeBox } from '../../platform/storage/boxes'
import { dropCachedPictures } from '../../services/picture-cache'
import { CollectionModel, getCollectionById } from '../collections/collections-repository'

/** The fields of the collection form. */
export interface CollectionFields {
  readonly name: string
  readonly description: string
  readonly designerId: string
  readonly coverImageUrl: string
  /** Separated by commas. */
  readonly tags: string
  readonly isPublic: boolean
}

/**
 * A collection without a designer gives an empty field, not the current user, so that editing it
 * does not quietly assign it to whoever opened the form. A new collection starts out public.
 */
export function fieldsOfCollection(collection: CollectionModel | null, uid: string): CollectionFields {
  return {
    name: collection?.name ?? '',
    description: collection?.description ?? '',
    designerId: collection ? (collection.designerId ?? '') : uid,
    coverImageUrl: collection?.coverImageUrl ?? '',
    tags: collection?.tags.join(', ') ?? '',
    isPublic: collection?.isPublic ?? true,
  }
}

/**
 * An empty description or image becomes null, while name and designer remain strings, which the
 * form requires to be filled. The tags 'a, ,b' become ['a', 'b'].
 */
function writtenFields({ name, description, designerId, coverImageUrl, tags, isPublic }: CollectionFields) {
  return {
    name: name.trim(),
    description: description.trim() || null,
    designerId: designerId.trim(),
    coverImageUrl: coverImageUrl.trim() || null,
    tags: tags
      .split(',')
      .map((tag) => tag.trim())
      .filter(Boolean),
    isPublic,
  }
}

/** Creates or updates a collection. Its designs and view count stay unchanged. Throws when the cloud refuses. */
export async function saveCollection(
  fields: CollectionFields,
  collection: CollectionModel | null,
): Promise<CollectionModel> {
  const { documents } = cloud()
  const written = writtenFields(fields)
  // A marker that the cloud replaces with its own time. The copy on the device cannot use it and
  // takes the local clock instead.
  const lastUpdated = FieldChange.serverTime
  const id = collection?.id ?? documents.newId()
  if (collection) {
    // Copies on the device hold times as text, so the creation time is turned back into a cloud
    // time before it is written.
    const createdAt = CloudTime.fromDate(readTime(collection.record.createdAt, longAgo))
    // Nulls are written here, because a field left out of an update would keep its old value. For
    // the same reason the designs and the view count are not mentioned.
    await documents.update(`collections/${id}`, { ...written, createdAt, lastUpdated })
  } else {
    // A new record has no old values to clear, so empty fields are simply left out.
    const filledIn = Object.entries(written).filter(([, value]) => value !== null)
    const initial = { id, designIds: [], viewCount: 0, createdAt: FieldChange.serverTime, lastUpdated }
    await documents.set(`collections/${id}`, { ...Object.fromEntries(filledIn), ...initial })
  }
  await dropCachedPictures(`collection_${id}`)
  return storeLocalCopy(id, written)
}

/** Updates this device's copy, as the next sync would. */
async function storeLocalCopy(id: string, changes: CloudRecord): Promise<CollectionModel> {
  // `Date.now()` gives milliseconds; times 1000 they are microseconds.
  const now = localIsoText(Date.now() * 1000)
  const before = getCollectionById(id)?.record ?? { id, designIds: [], viewCount: 0, createdAt: now }
  // The order of the spreads counts: the earlier record supplies the designs, views and creation
  // time, and the changes then replace the edited fields.
  const record = { ...before, ...changes, lastUpdated: now }
  await storeBox('collections').put(id, record)
  return new CollectionModel(id, record)
}

import { isRecord, readInt, readTime, type StoredRecord } from '../../../basics/record-readers'
import { type CloudRecord, CloudTime, type CloudTransaction } from '../../../platform/cloud/cloud'
import { CloudError } from '../../../platform/cloud/cloud-error'
import { dayMs, read, refusal, type ServerCall } from './server-call'

/** How often each action is allowed within a period. */
const limits = {
  wrongCodes: { max: 10, periodMs: dayMs / 24 },
  newContacts: { max: 30, periodMs: 30 * dayMs },
  shares: { max: 50, periodMs: dayMs },
}

/** Counts the actions that have a limit. */
export class Tallies {
  #counts: CloudRecord

  private constructor(
    private readonly path: string,
    stored: CloudRecord | null,
  ) {
    this.#counts = stored ?? {}
  }

  static async read(transaction: CloudTransaction, uid: string): Promise<Tallies> {
    const path = `sharingTallies/${uid}`
    return new Tallies(path, await read(transaction, path))
  }

  #count(name: keyof typeof limits): number {
    const tally = this.#counts[name]
    return isRecord(tally) && ageMsOf(tally.since) < limits[name].periodMs ? readInt(tally.count, 0) : 0
  }

  isUsedUp(name: keyof typeof limits): boolean {
    return this.#count(name) >= limits[name].max
  }

  add(name: keyof typeof limits): void {
    const count = this.#count(name)
    const since = count === 0 ? CloudTime.fromDate(new Date()) : (this.#counts[name] as StoredRecord).since
    this.#counts = { ...this.#counts, [name]: { since, count: count + 1 } }
  }

  write(transaction: CloudTransaction): void {
    transaction.set(this.path, { ...this.#counts, lastCall: CloudTime.fromDate(new Date()) })
  }
}

export const ageMsOf = (time: unknown) => Date.now() - readTime(time, new Date(0)).getTime()

const wrongCodeErrors = ['not-found', 'permission-denied']

/**
 * Looks something up by its code. To prevent guessing, wrong codes are counted and limited. They are counted in the
 * same transaction, so that parallel requests cannot exceed the limit. It does not apply to codes that the caller
 * already knows.
 */
export async function lookUp(
  { uid, documents }: ServerCall,
  find: (transaction: CloudTransaction, tallies: Tallies) => Promise<CloudRecord | CloudError>,
  isKnown: (transaction: CloudTransaction) => Promise<boolean> = async () => false,
): Promise<CloudRecord> {
  const found = await documents.transaction(async (transaction) => {
    const tallies = await Tallies.read(transaction, uid)
    if (tallies.isUsedUp('wrongCodes') && !(await isKnown(transaction))) return refusal.tooMany()
    const answer = await find(transaction, tallies)
    if (answer instanceof CloudError && wrongCodeErrors.includes(answer.code)) tallies.add('wrongCodes')
    tallies.write(transaction)
    return answer
  })
  if (found instanceof CloudError) throw found
  return found
}

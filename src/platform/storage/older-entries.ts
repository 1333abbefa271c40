import { isRecord, readJson } from '../../basics/record-readers'
import { changeBoxes, type StoreBoxName, storeBox } from './boxes'

const movedFlag = 'own_entries_moved'

/**
 * Runs once on each device: renames entries of older versions to the names that `ownBox` uses. There, names without a
 * uid belong to the first user of the device. Older versions used some of them for every user.
 */
export function moveOlderEntries(firstUser: string): void {
  if (storeBox('metadata').has(movedFlag)) return
  const put: Partial<Record<StoreBoxName, Record<string, unknown>>> = { metadata: { [movedFlag]: true } }
  const remove: Partial<Record<StoreBoxName, string[]>> = { metadata: [syncedUser] }
  const move = (box: StoreBoxName, from: string, to: string) => {
    if (!storeBox(box).has(from)) return
    put[box] = { ...put[box], [to]: storeBox(box).get(from) }
    remove[box] = [...(remove[box] ?? []), from]
  }
  /** Moves an entry without a uid in its name to its owner, unless that is the first user or unknown. */
  const moveToOwner = (box: StoreBoxName, name: string, owner: unknown) => {
    const isOthers = typeof owner === 'string' && owner !== firstUser
    if (isOthers && !storeBox(box).has(`${name}:${owner}`)) move(box, name, `${name}:${owner}`)
  }

  const colours = readJson(storeBox('color_overrides').get('color_overrides'))
  moveToOwner('color_overrides', 'color_overrides', isRecord(colours) && colours.uid)
  move('color_overrides', `color_overrides:${firstUser}`, 'color_overrides')
  move('settings', `design_folders:${firstUser}`, 'design_folders')
  for (const time of ['personal_designs_last_sync', 'last_user_sync'])
    moveToOwner('metadata', time, storeBox('metadata').get(syncedUser))
  for (const place of storeBox('tutorial_progress').keys()) {
    const design = storeBox('personal_designs').getShortFields(place.replace('progress_', ''))
    if (isRecord(design)) moveToOwner('tutorial_progress', place, design.designerId)
  }

  const boxes = Object.keys({ ...put, ...remove }) as StoreBoxName[]
  void changeBoxes(Object.fromEntries(boxes.map((box) => [box, { put: put[box], remove: remove[box] }])))
}

/** The user whose sync times older versions have stored. */
const syncedUser = 'personal_designs_last_sync_uid'

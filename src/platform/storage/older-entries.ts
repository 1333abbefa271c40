import { isRecord, readJson } from '../../basics/record-readers'
import { changeBoxes, type StoreBoxName, storeBox } from './boxes'

const isDone = 'own_entries_moved'

/**
 * Once on each device: gives the entries of older versions the names that `ownBox` looks for, those of the first user
 * the plain one. Some had the plain name whoever made them.
 */
export function moveOlderEntries(firstUser: string): void {
  if (storeBox('metadata').has(isDone)) return
  const put: Partial<Record<StoreBoxName, Record<string, unknown>>> = { metadata: { [isDone]: true } }
  const remove: Partial<Record<StoreBoxName, string[]>> = { metadata: [syncedUser] }
  const move = (box: StoreBoxName, from: string, to: string) => {
    if (!storeBox(box).has(from)) return
    put[box] = { ...put[box], [to]: storeBox(box).get(from) }
    remove[box] = [...(remove[box] ?? []), from]
  }
  /** What a plain name holds goes to whom it belongs, unless that is the first user or not known. */
  const handOver = (box: StoreBoxName, name: string, owner: unknown) => {
    const isOthers = typeof owner === 'string' && owner !== firstUser
    if (isOthers && !storeBox(box).has(`${name}:${owner}`)) move(box, name, `${name}:${owner}`)
  }

  const colours = readJson(storeBox('color_overrides').get('color_overrides'))
  handOver('color_overrides', 'color_overrides', isRecord(colours) && colours.uid)
  move('color_overrides', `color_overrides:${firstUser}`, 'color_overrides')
  move('settings', `design_folders:${firstUser}`, 'design_folders')
  for (const time of ['personal_designs_last_sync', 'last_user_sync'])
    handOver('metadata', time, storeBox('metadata').get(syncedUser))
  for (const place of storeBox('tutorial_progress').keys()) {
    const design = storeBox('personal_designs').glance(place.replace('progress_', ''))
    if (isRecord(design)) handOver('tutorial_progress', place, design.designerId)
  }

  const boxes = Object.keys({ ...put, ...remove }) as StoreBoxName[]
  void changeBoxes(Object.fromEntries(boxes.map((box) => [box, { put: put[box], remove: remove[box] }])))
}

/** Whose designs the times of the last sync were about. */
const syncedUser = 'personal_designs_last_sync_uid'

import { connectCloud } from '../platform/cloud/current-cloud'
import { openCloud } from '../platform/cloud/open-cloud'
import { openLocalBoxes } from '../platform/storage/boxes'
import { openPreferences } from '../platform/storage/preferences'
import { loadSavedLanguage } from '../ui/language/language'

export type StartResult = { readonly ok: true } | { readonly ok: false; readonly errorText: string }

export async function bootstrapApp(): Promise<StartResult> {
  try {
    connectCloud(await openCloud())
    await Promise.all([openLocalBoxes(), openPreferences()])
    await loadSavedLanguage()
    return { ok: true }
  } catch (error) {
    return { ok: false, errorText: String(error) }
  }
}

import { readAssetText } from '../../platform/assets'
import { logError } from '../../platform/log'

export type TranslationTable = Readonly<Record<string, string>>

/** The texts of one language, or none when its file is missing or damaged. */
export async function loadTranslationTable(code: string): Promise<TranslationTable | null> {
  try {
    const table: Record<string, unknown> = JSON.parse(await readAssetText(`assets/lang/${code}.json`))
    return Object.fromEntries(Object.entries(table).map(([key, text]) => [key, String(text)]))
  } catch (error) {
    logError(`The texts in assets/lang/${code}.json cannot be read: `, error)
    return null
  }
}

// Adds texts to all ten language tables:
//   npm run texts -- new-texts.json
// The file contains {"some.key": {"en": "...", "ru": "...", ...}}. The text of an existing key is replaced.
//
// The tone is short and friendly, like a talk between beaders. Address the user as
//   ru вы · fr vous · es tú · el εσείς · de du · ro tu · tr sen · fa شما · pt a senhora ou o senhor, in Portugal's words
// A design is called ru схема · fr modèle · es diseño · el σχέδιο · de Muster · ro model · tr tasarım · fa طرح · pt desenho
// A bead is called ru бусина · fr perle · es cuenta · el χάντρα · de Perle · ro mărgea · tr boncuk · fa مهره · pt missanga
import { mkdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

const folder = 'public/assets/lang'
const languages = ['en', 'ru', 'fr', 'es', 'el', 'de', 'ro', 'tr', 'fa', 'pt']

const file = process.argv[2]
if (!file) {
  console.error('Usage: npm run texts -- new-texts.json')
  process.exit(2)
}
const added = JSON.parse(readFileSync(file, 'utf8'))
for (const [key, texts] of Object.entries(added)) {
  const missing = languages.filter((code) => typeof texts[code] !== 'string' || texts[code] === '')
  if (missing.length > 0) {
    console.error(`${key} has no text in: ${missing.join(', ')}`)
    process.exit(1)
  }
}

const lock = join(folder, '.lock')
/** In milliseconds. Writing the tables takes far less, so an older lock was left by a run that was killed. */
const maxLockAgeMs = 5000
for (;;) {
  try {
    mkdirSync(lock)
    break
  } catch {
    const since = statSync(lock, { throwIfNoEntry: false })?.mtimeMs ?? Date.now()
    if (Date.now() - since > maxLockAgeMs) rmSync(lock, { recursive: true, force: true })
    Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 50)
  }
}
try {
  for (const code of languages) {
    const path = join(folder, `${code}.json`)
    const table = JSON.parse(readFileSync(path, 'utf8'))
    for (const [key, texts] of Object.entries(added)) table[key] = texts[code]
    const sorted = Object.fromEntries(Object.entries(table).sort(([a], [b]) => (a < b ? -1 : 1)))
    writeFileSync(`${path}.new`, `${JSON.stringify(sorted, null, 2)}\n`)
    renameSync(`${path}.new`, path)
  }
} finally {
  rmSync(lock, { recursive: true, force: true })
}
console.log(`${Object.keys(added).length} texts in ${languages.length} languages.`)

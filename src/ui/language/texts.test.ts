/*
 * Checks the text tables against the source code and against each other. It reads all tables and
 * all non-test source files once, as plain text, and finds the keys in use with regular
 * expressions. One test looks for keys without a text, another for texts without a use, and the
 * one between them compares each language with English. A key built in a way that the expressions
 * do not match therefore counts as unused.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { supportedLanguageCodes } from './language'

/**
 * Read while the module loads, so a missing or malformed table fails the whole run of these tests,
 * not just the case of its language.
 */
const tables = Object.fromEntries(
  supportedLanguageCodes.map((code) => [
    code,
    JSON.parse(readFileSync(`public/assets/lang/${code}.json`, 'utf8')) as Record<string, string>,
  ]),
)
const english = tables.en
/**
 * The part before the first dot, such as "app" in "app.cancel". It tells keys from other dotted
 * strings.
 */
const groups = new Set(Object.keys(english).map((key) => key.split('.')[0]))

/**
 * Tests are left out, so that a key which only a test mentions still counts as left over.
 */
const source = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$/.test(file))
  .map((file) => readFileSync(`src/${file}`, 'utf8'))
  .join('\n')

/** The keys that appear as quoted strings in the source. */
function usedKeys(): Set<string> {
  const asked = source.matchAll(/translateKey\(\s*'([^']+)'/g)
  // "common.white" and "common.black" are colours of the theme.
  const quoted = source.matchAll(/'((?!common\.(?:white|black)')[a-z]\w*(?:\.\w+)+)'/g)
  // Direct arguments of translateKey are kept even if their group is unknown, so a misspelt group
  // is reported. Other quoted strings need a known group, since something like a file name looks
  // the same.
  return new Set([
    ...[...asked].map(([, key]) => key),
    ...[...quoted].map(([, key]) => key).filter((key) => groups.has(key.split('.')[0])),
  ])
}

/** Keys with a variable part, such as `clipboard.help.${name}_title`. Each matches all texts that fit. */
const openKeys = [...source.matchAll(/`([a-z]\w*)(\.[\w.]*)\$\{\w+\}([\w.]*)`/g)]
  .filter(([, group]) => groups.has(group))
  .map(([, group, before, after]) => new RegExp(`^${group}${before}\\w+${after}$`))

/**
 * Without a match the set is built from null and is empty. Duplicates and order are dropped,
 * because a translation may repeat or reorder values: "{b} {a} {b}" gives {a}, {b}.
 */
const placeholders = (text: string) => [...new Set(text.match(/\{\w*\}/g))].sort()

test('every text that the source asks for exists', () => {
  expect([...usedKeys()].filter((key) => !(key in english))).toEqual([])
  expect(openKeys.filter((open) => !Object.keys(english).some((key) => open.test(key)))).toEqual([])
})

test.each(supportedLanguageCodes)('the table "%s" says all that the English one says', (code) => {
  expect(Object.keys(tables[code]).sort()).toEqual(Object.keys(english).sort())
  // The lists are compared as strings, since two arrays are never equal by identity.
  const broken = Object.entries(tables[code]).filter(
    ([key, text]) => text.trim() === '' || `${placeholders(text)}` !== `${placeholders(english[key])}`,
  )
  expect(broken).toEqual([])
})

test('no text is left over', () => {
  const used = usedKeys()
  const left = Object.keys(english).filter(
    (key) => !used.has(key) && !openKeys.some((open) => open.test(key)),
  )
  expect(left).toEqual([])
})

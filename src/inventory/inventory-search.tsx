/*
 * Shows a search field that keeps the typed text in its own state and reports it through
 * `onChanged` once typing has paused. Each keystroke restarts the one shared timer, while the
 * clear button skips the wait and reports an empty text at once.
 */
import Clear from '@mui/icons-material/Clear'
import Search from '@mui/icons-material/Search'
import { useEffect, useRef, useState } from 'react'
import { IconPress } from '../ui/controls/icon-press'
import { translateKey } from '../ui/language/language'
import styles from './inventory-search.module.css'

/** The list is filtered when the user has stopped typing for this long. */
const filterDelayMs = 300

interface InventorySearchProps {
  readonly query: string
  readonly onChanged: (query: string) => void
}

export function InventorySearch({ query, onChanged }: InventorySearchProps) {
  const field = useRef<HTMLInputElement>(null)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const [typed, setTyped] = useState(query)
  const [last, setLast] = useState(query)
  // Runs during rendering, so that a query changed by the parent replaces the typed text without
  // the old one being painted first.
  if (last !== query) {
    setLast(query)
    setTyped(query) // filters were cleared elsewhere
  }
  // Drops a report that is still waiting when the field unmounts.
  useEffect(() => () => clearTimeout(timer.current), [])
  const type = (text: string) => {
    setTyped(text)
    clearTimeout(timer.current)
    timer.current = setTimeout(() => onChanged(text), filterDelayMs)
  }
  const clear = () => {
    // Without this, a waiting report would bring the old text back after the clearing.
    clearTimeout(timer.current)
    field.current?.blur()
    setTyped('')
    onChanged('')
  }
  const hint = translateKey('inventory.search_hint')
  return (
    <label className={styles.search}>
      <Search />
      <input
        ref={field}
        type="search"
        value={typed}
        placeholder={hint}
        aria-label={hint}
        autoComplete="off"
        enterKeyHint="search"
        onChange={(event) => type(event.target.value)}
      />
      {typed !== '' && (
        <IconPress icon={<Clear fontSize="small" />} label={translateKey('app.clear')} onClick={clear} />
      )}
    </label>
  )
}

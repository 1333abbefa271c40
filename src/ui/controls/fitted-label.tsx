import { Box } from '@mui/material'
import { useEffect, useRef } from 'react'

/** One line of text that shrinks until it fits its width. */
export function FittedLabel({ text, width }: { text: string; width: number }) {
  const line = useRef<HTMLSpanElement>(null)

  useEffect(() => {
    const label = line.current!
    const watcher = new ResizeObserver(() => {
      label.style.scale = String(Math.min(1, width / label.offsetWidth))
    })
    watcher.observe(label)
    return () => watcher.disconnect()
  }, [width])

  return (
    <Box component="span" sx={{ display: 'flex', justifyContent: 'center', width }}>
      <span ref={line} style={{ whiteSpace: 'nowrap' }}>
        {text}
      </span>
    </Box>
  )
}

import DeleteOutline from '@mui/icons-material/DeleteOutlined'
import type { Theme } from '@mui/material'
import { alpha } from '@mui/material/styles'
import { memo } from 'react'
import { longAgo } from '../../basics/date-time'
import { appLocale, translateKey } from '../../ui/language/language'
import { twoLines } from '../../ui/two-lines'
import { DesignPicture, pictureGround } from '../design-picture'
import type { DesignSummary } from '../design-repository'

interface DesignCardProps {
  readonly design: DesignSummary
  /** Says why the design cannot be chosen here. */
  readonly unavailable?: string
  readonly deletable: boolean
  /** The Tab key leads to this card; the arrows lead to the others. */
  readonly isEntry: boolean
}

/** A design in a long list, drawn cheaply. `designCardStyles` dresses it, and the list hears its taps. */
export const DesignCard = memo(function DesignCard({
  design: { id, name, rows, columns, createdAt, lastUpdated },
  unavailable,
  deletable,
  isEntry,
}: DesignCardProps) {
  const tabIndex = isEntry ? 0 : -1
  const date = createdAt > longAgo ? dateText(createdAt) : null
  return (
    <>
      <button type="button" className="card" tabIndex={tabIndex} aria-disabled={unavailable !== undefined}>
        <span className="picture">
          <DesignPicture id={id} lastUpdated={lastUpdated} />
        </span>
        <span className="name" dir="auto">
          {name}
        </span>
        <span className="size">
          <bdi>
            {rows}×{columns}
          </bdi>
          {date && ` • ${date}`}
        </span>
        {unavailable !== undefined && <span className="unavailable">{unavailable}</span>}
      </button>
      {deletable && (
        <button
          type="button"
          className="delete"
          tabIndex={tabIndex}
          aria-label={`${translateKey('design_picker.delete')}: ${name}`}
        >
          <DeleteOutline />
        </button>
      )}
    </>
  )
})

let formatter: { readonly code: string; readonly format: (date: Date) => string } | undefined

/** "31 Dec 2026", with the digits in which sizes are written, beside which it stands. */
function dateText(date: Date): string {
  const { code } = appLocale.getState()
  if (formatter?.code !== code) {
    // The day stands first in all languages, also in English.
    const { format } = new Intl.DateTimeFormat(code === 'en' ? 'en-GB' : code, {
      numberingSystem: 'latn',
      day: 'numeric',
      month: 'short',
      year: 'numeric',
    })
    formatter = { code, format }
  }
  return formatter.format(date)
}

/** For the list that holds the cards. */
export const designCardStyles = ({ palette }: Theme) => ({
  '& .card, & .delete': {
    border: 0,
    font: 'inherit',
    cursor: 'pointer',
    WebkitTapHighlightColor: 'transparent',
  },
  '& button:focus-visible': { outline: `3px solid ${palette.primary.main}`, outlineOffset: '1px' },
  '& .card': {
    display: 'flex',
    flexDirection: 'column',
    gap: '4px',
    width: '100%',
    height: '100%',
    padding: '4px 4px 8px',
    borderRadius: '12px',
    background: palette.scheme.surfaceContainer,
    color: palette.text.primary,
    textAlign: 'start',
  },
  '& .card:hover': { background: palette.scheme.surfaceContainerHigh },
  '& .picture': {
    flex: 1,
    minHeight: 0,
    padding: '8px',
    borderRadius: '9px',
    background: pictureGround,
  },
  // A name in another script stays on the side where all begins: "left" is turned with the page.
  '& .name': {
    ...twoLines,
    // The dots of a cut name stand behind its last word, perhaps beyond the line: there they need room.
    marginInline: '-8px',
    paddingInline: '14px',
    fontSize: 14,
    fontWeight: 600,
    lineHeight: 1.25,
    textAlign: 'left',
  },
  '& .size': { marginInline: '6px', color: palette.text.secondary, fontSize: 12 },
  '& .card[aria-disabled=true]': { cursor: 'default' },
  '& .card[aria-disabled=true] > :not(.unavailable)': { opacity: 0.46 },
  '& .unavailable': {
    position: 'absolute',
    insetInline: '12px',
    top: '25%',
    padding: '8px',
    borderRadius: '8px',
    background: palette.background.paper,
    fontSize: 13,
    fontWeight: 600,
    textAlign: 'center',
  },
  '& .delete': {
    position: 'absolute',
    top: '4px',
    insetInlineEnd: '4px',
    display: 'grid',
    placeItems: 'center',
    width: '44px',
    height: '44px',
    padding: 0,
    background: 'none',
    color: '#fff',
  },
  '& .delete svg': { padding: '6px', borderRadius: '50%', background: alpha('#000', 0.5), fontSize: 30 },
})

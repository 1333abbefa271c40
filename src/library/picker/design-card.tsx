import DeleteOutline from '@mui/icons-material/DeleteOutlined'
import type { Theme } from '@mui/material'
import { memo } from 'react'
import { longAgo } from '../../basics/date-time'
import { dayText } from '../../ui/language/day-text'
import { translateKey } from '../../ui/language/language'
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
  /** The element that says so. */
  readonly keysId: string
}

/** A design in a long list, drawn cheaply. `designCardStyles` dresses it, and the list hears its taps. */
export const DesignCard = memo(function DesignCard({
  design: { id, name, rows, columns, createdAt, lastUpdated },
  unavailable,
  deletable,
  isEntry,
  keysId,
}: DesignCardProps) {
  const tabIndex = isEntry ? 0 : -1
  const date = createdAt > longAgo ? dayText(createdAt) : null
  return (
    <>
      <button
        type="button"
        className="card"
        tabIndex={tabIndex}
        aria-disabled={unavailable !== undefined}
        aria-describedby={keysId}
      >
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
    padding: '0 0 8px',
    borderRadius: '12px',
    overflow: 'hidden',
    boxShadow: '0 1px 4px rgb(0 0 0 / 0.18)',
    background: palette.background.paper,
    color: palette.text.primary,
    textAlign: 'start',
  },
  '& .card:hover': { background: palette.scheme.surfaceContainerHigh },
  '& .picture': {
    flex: 1,
    minHeight: 0,
    ...pictureGround,
  },
  // A name in another script stays on the side where all begins: "left" is turned with the page.
  '& .name': {
    ...twoLines,
    // The dots of a cut name stand behind its last word, perhaps beyond the line: there they need room.
    paddingInline: '10px',
    fontSize: 14,
    fontWeight: 600,
    lineHeight: 1.25,
    textAlign: 'left',
  },
  '& .size': { marginInline: '10px', color: palette.text.secondary, fontSize: 12 },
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
    color: palette.text.primary,
  },
  '& .delete svg': { padding: '6px', borderRadius: '50%', background: '#fff', fontSize: 30 },
})

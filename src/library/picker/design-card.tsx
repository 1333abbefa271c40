import DeleteOutline from '@mui/icons-material/DeleteOutlined'
import type { Theme } from '@mui/material'
import { memo } from 'react'
import { longAgo } from '../../basics/date-time'
import { dayText } from '../../ui/language/day-text'
import { translateKey } from '../../ui/language/language'
import { twoLines } from '../../ui/two-lines'
import { DesignPicture, pictureBackground } from '../design-picture'
import type { DesignSummary } from '../design-repository'

interface DesignCardProps {
  readonly design: DesignSummary
  /** The reason why the design cannot be chosen. */
  readonly unavailable?: string
  readonly deletable: boolean
  /** True for the card that the Tab key leads to. The arrow keys lead to the others. */
  readonly isEntry: boolean
  /** The id of the element that explains the keys. */
  readonly keysId: string
}

/** A design in a long list, cheap to render: `designCardStyles` styles it, and the list handles its clicks. */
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

/** Styles for the list that contains the cards. */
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
    ...pictureBackground,
  },
  // Names in another script are also aligned to the start: "left" is mirrored on right-to-left pages.
  '& .name': {
    ...twoLines,
    // Leaves room for the ellipsis of a shortened name, which may extend beyond the line.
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

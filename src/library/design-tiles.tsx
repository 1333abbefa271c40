import Add from '@mui/icons-material/Add'
import { Box, ButtonBase, Typography } from '@mui/material'
import { DesignCardPicture } from '../community/pictures/card-picture'
import type { DesignDocument } from '../model/design-document'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { goHomeReplacing } from '../ui/navigation'
import { DesignPicture, pictureGround } from './design-picture'
import type { DesignSummary } from './design-repository'
import styles from './design-tiles.module.css'

/** Begins a new design from a list of designs. */
export function NewDesignTile({ onTap }: { onTap: () => void }) {
  return (
    <Press className={styles.newDesign} onClick={onTap}>
      <Add />
      {translateKey('design_picker.new_design')}
    </Press>
  )
}

/** A design on a page outside the editor: a tap opens it there. */
export function OpenInEditorDesignCard({ design }: { design: DesignSummary }) {
  return (
    <ButtonBase
      onClick={() => goHomeReplacing({ loadDesignId: design.id })}
      sx={{
        flexDirection: 'column',
        alignItems: 'stretch',
        width: '100%',
        height: '100%',
        borderRadius: '12px',
        boxShadow: 2,
        background: (theme) => theme.palette.background.paper,
        overflow: 'hidden',
      }}
    >
      <Box component="span" sx={{ flex: 1, minHeight: 0, padding: 1, background: pictureGround }}>
        <DesignPicture id={design.id} lastUpdated={design.lastUpdated} />
      </Box>
      <Box component="span" sx={{ padding: 1, textAlign: 'left' }}>
        <Typography component="span" noWrap dir="auto" sx={{ display: 'block', fontWeight: 700 }}>
          {design.name}
        </Typography>
        <Typography component="span" color="textSecondary" sx={{ fontSize: 13 }}>
          {design.rows}×{design.columns}
        </Typography>
      </Box>
    </ButtonBase>
  )
}

interface SuggestedDesignTileProps {
  readonly design: DesignDocument
  readonly onTap: () => void
}

/** A small design in a strip of several. */
export function SuggestedDesignTile({ design, onTap }: SuggestedDesignTileProps) {
  return (
    <ButtonBase onClick={onTap} sx={{ flexShrink: 0, display: 'block', width: 96, borderRadius: '10px' }}>
      <Box
        component="span"
        sx={{
          overflow: 'hidden',
          display: 'block',
          height: 78,
          border: 1,
          borderColor: 'divider',
          borderRadius: '10px',
          background: pictureGround,
        }}
      >
        <DesignCardPicture design={design} />
      </Box>
      <Typography
        component="span"
        noWrap
        dir="auto"
        sx={{ display: 'block', marginTop: '6px', fontSize: 12, fontWeight: 600, textAlign: 'center' }}
      >
        {design.name}
      </Typography>
    </ButtonBase>
  )
}

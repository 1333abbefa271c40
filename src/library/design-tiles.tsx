/*
 * Two tiles for lists of designs: one offers a new design, the other shows the picture and name of
 * an existing one. Neither opens or stores anything; a tap only calls `onTap`, and the caller
 * decides what follows.
 */
import Add from '@mui/icons-material/Add'
import { Box, ButtonBase, Typography } from '@mui/material'
import { DesignCardPicture } from '../community/pictures/card-picture'
import type { DesignDocument } from '../model/design-document'
import { Press } from '../ui/controls/press'
import { translateKey } from '../ui/language/language'
import { pictureBackground } from './design-picture'
import styles from './design-tiles.module.css'

/** The tile that creates a new design, in a list of designs. */
export function NewDesignTile({ onTap }: { onTap: () => void }) {
  return (
    <Press className={styles.newDesign} onClick={onTap}>
      <Add />
      {translateKey('design_picker.new_design')}
    </Press>
  )
}

interface SuggestedDesignTileProps {
  readonly design: DesignDocument
  readonly onTap: () => void
}

/** A small design card for a horizontal list. */
export function SuggestedDesignTile({ design, onTap }: SuggestedDesignTileProps) {
  // Without `flexShrink: 0` a full row would squeeze the tile below its 96 pixels instead of
  // scrolling. The parts inside are spans because a button may not contain block elements, and
  // `dir="auto"` lets each name follow the direction of its own script.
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
          ...pictureBackground,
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

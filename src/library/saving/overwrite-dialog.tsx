import { Box, Button, DialogContentText, Typography } from '@mui/material'
import type { DesignDocument } from '../../model/design-document'
import { translateKey } from '../../ui/language/language'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { openDialog } from '../../ui/messages/dialogs'
import { DesignPicture, pictureGround } from '../design-picture'
import type { OverwriteChoice } from './save-design-flow'

/** Shows the design as it is stored before another takes its place. */
export const confirmOverwriteOrCopy = (design: DesignDocument) =>
  openDialog<OverwriteChoice>((close) => (
    <DialogFrame
      title={translateKey('design.overwrite_confirm_title')}
      onClose={close}
      hasCross
      hasCancel={false}
      actions={
        <>
          <Button color="secondary" variant="outlined" onClick={() => close('saveCopy')}>
            {translateKey('design.overwrite_confirm_save_copy')}
          </Button>
          <Button variant="contained" onClick={() => close('overwrite')}>
            {translateKey('design.overwrite_confirm_overwrite')}
          </Button>
        </>
      }
    >
      <DialogContentText>{translateKey('design.overwrite_confirm_message')}</DialogContentText>
      <Box
        sx={{
          width: 'min(100%, 40vh, 240px)',
          aspectRatio: '1',
          marginBlock: 2,
          marginInline: 'auto',
          padding: 1,
          border: 1,
          borderColor: 'divider',
          borderRadius: '16px',
          background: pictureGround,
        }}
      >
        <DesignPicture id={design.id!} shows="whole" />
      </Box>
      <Typography color="textSecondary" sx={{ textAlign: 'center', fontSize: 13 }}>
        {translateKey('design.overwrite_confirm_thumbnail_label')}
      </Typography>
      <Typography noWrap sx={{ textAlign: 'center', fontWeight: 600 }}>
        {design.name}
      </Typography>
      <Typography sx={{ marginTop: 2 }}>{translateKey('design.overwrite_confirm_choice_label')}</Typography>
    </DialogFrame>
  ))

/*
 * Asks whether a save should overwrite the stored design or become a copy, and resolves with the
 * button the user chose. The caller passes the stored design and whether a newer version exists
 * elsewhere; that flag selects the title, the message, the emphasized button and whether a second
 * picture appears. The first picture is found by the stored design's id, while the second is drawn
 * from the pattern that is open in the editor. The save flow takes an undefined answer as a
 * cancel.
 */
import { Box, Button, DialogContentText, Typography } from '@mui/material'
import type { ReactNode } from 'react'
import { openPattern } from '../../editor/view/open-canvas'
import type { DesignDocument } from '../../model/design-document'
import { drawThumbnail } from '../../services/draw-thumbnail'
import { translateKey } from '../../ui/language/language'
import { DialogFrame } from '../../ui/messages/dialog-frame'
import { openDialog } from '../../ui/messages/dialogs'
import { AsyncPicture } from '../../ui/pictures/async-picture'
import { DesignPicture, pictureBackground } from '../design-picture'
import type { OverwriteChoice } from './save-design-flow'

/**
 * Shows the stored design before it is overwritten. If it was also changed elsewhere, shows both versions and suggests
 * to keep both.
 */
export const confirmOverwriteOrCopy = (design: DesignDocument, isChangedElsewhere: boolean) =>
  openDialog<OverwriteChoice>((close) => (
    <DialogFrame
      title={translateKey(
        isChangedElsewhere ? 'design.changed_elsewhere_title' : 'design.overwrite_confirm_title',
      )}
      onClose={close}
      hasCloseIcon
      hasCancel={false}
      actions={
        <>
          <Button
            {...(isChangedElsewhere ? primaryButton : { ...secondaryButton, color: 'secondary' })}
            onClick={() => close('saveCopy')}
          >
            {translateKey('design.overwrite_confirm_save_copy')}
          </Button>
          <Button
            {...(isChangedElsewhere ? secondaryButton : primaryButton)}
            onClick={() => close('overwrite')}
          >
            {translateKey('design.overwrite_confirm_overwrite')}
          </Button>
        </>
      }
    >
      <DialogContentText>
        {translateKey(
          isChangedElsewhere ? 'design.changed_elsewhere_message' : 'design.overwrite_confirm_message',
        )}
      </DialogContentText>
      <Box sx={{ display: 'flex', justifyContent: 'center', gap: 2, marginBlock: 2 }}>
        <VersionPicture label={translateKey('design.overwrite_confirm_thumbnail_label')}>
          <DesignPicture id={design.id!} lastUpdated={design.lastUpdated} shows="whole" />
        </VersionPicture>
        {isChangedElsewhere && (
          <VersionPicture label={translateKey('design.open_form_label')}>
            <AsyncPicture
              pictureKey="open"
              load={() => drawThumbnail(openPattern())}
              fit="contain"
              placeholder={null}
            />
          </VersionPicture>
        )}
      </Box>
      <Typography noWrap sx={{ textAlign: 'center', fontWeight: 600 }}>
        {design.name}
      </Typography>
      <Typography sx={{ marginTop: 2 }}>{translateKey('design.overwrite_confirm_choice_label')}</Typography>
    </DialogFrame>
  ))

/**
 * The look of the suggested answer: saveCopy if the design was changed elsewhere, otherwise
 * overwrite. The const assertion keeps the variant a literal type, which Button requires.
 */
const primaryButton = { variant: 'contained' } as const
const secondaryButton = { variant: 'outlined' } as const

/**
 * Frames one picture in a square, with its label as caption. The zero flex basis gives two
 * versions equal widths, and maxWidth keeps a single one from filling the dialog. The background
 * is spread last, so its values win over those before it.
 */
const VersionPicture = ({ label, children }: { readonly label: string; readonly children: ReactNode }) => (
  <Box
    component="figure"
    sx={{ flex: '1 1 0', maxWidth: 'min(40vh, 240px)', margin: 0, textAlign: 'center' }}
  >
    <Box
      sx={{
        aspectRatio: '1',
        marginBottom: 1,
        padding: 1,
        border: 1,
        borderColor: 'divider',
        borderRadius: '16px',
        ...pictureBackground,
      }}
    >
      {children}
    </Box>
    <Typography component="figcaption" color="textSecondary" sx={{ fontSize: 13 }}>
      {label}
    </Typography>
  </Box>
)

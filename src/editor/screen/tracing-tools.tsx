/*
 * Shows the tracing photograph buttons that fit the present state: load when there is no
 * photograph, otherwise hide or show, with replace and remove offered only while it is hidden. The
 * state comes from the tracing store, and the clicks go to that store's toggle or to the tracing
 * panel's load and remove functions.
 */
import AddPhotoAlternate from '@mui/icons-material/AddPhotoAlternateOutlined'
import Cancel from '@mui/icons-material/CancelOutlined'
import Visibility from '@mui/icons-material/Visibility'
import VisibilityOff from '@mui/icons-material/VisibilityOff'
import { ToolButton } from '../../ui/controls/tool-button'
import { translateKey } from '../../ui/language/language'
import { useStore } from '../../ui/use-store'
import { toggleTracingImage, tracingImageProvider } from '../state/tracing-image'
import { loadPhotograph, removePhotograph } from './panels/tracing-panel'

/** Adds, shows and hides the tracing photograph. The tracing panel has the other controls. */
export function TracingTools() {
  // Reduced to a boolean, because the buttons depend on whether there is a photograph and not on
  // its bytes.
  const hasImage = useStore(tracingImageProvider, ({ imageBytes }) => imageBytes !== null)
  const isVisible = useStore(tracingImageProvider, (tracing) => tracing.isVisible)
  // Visibility is ignored here: without a photograph there is nothing to hide or remove.
  if (!hasImage) {
    return (
      <ToolButton
        icon={<AddPhotoAlternate />}
        label={translateKey('toolbar.image')}
        tooltip="Load Tracing Image"
        onClick={loadPhotograph}
      />
    )
  }
  // Icon and label name what a click will do, so a visible photograph shows the crossed-out eye.
  return (
    <>
      <ToolButton
        icon={isVisible ? <VisibilityOff /> : <Visibility />}
        label={translateKey(isVisible ? 'toolbar.hide' : 'toolbar.show')}
        tooltip="Toggle Tracing Image"
        onClick={toggleTracingImage}
      />
      {!isVisible && (
        <>
          <ToolButton
            icon={<AddPhotoAlternate />}
            label={translateKey('toolbar.replace')}
            tooltip="Load Different Image"
            onClick={loadPhotograph}
          />
          <ToolButton
            icon={<Cancel />}
            label={translateKey('toolbar.remove')}
            tooltip="Remove Tracing Image"
            onClick={removePhotograph}
          />
        </>
      )}
    </>
  )
}

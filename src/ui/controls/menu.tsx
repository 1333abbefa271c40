// biome-ignore lint/style/noRestrictedImports: all other files use this one.
import { Menu as MaterialMenu, type MenuProps as MaterialMenuProps } from '@mui/material'
import { useLayer } from '../layers'

interface MenuProps extends Omit<MaterialMenuProps, 'onClose' | 'sx'> {
  readonly onClose: () => void
}

export function Menu({ open, onClose, ...props }: MenuProps) {
  useLayer(onClose, open)
  return (
    <MaterialMenu
      open={open}
      onClose={() => onClose()}
      // A second tap must not choose again while the menu fades out.
      sx={{ '& .MuiPaper-root': { pointerEvents: open ? 'auto' : 'none' } }}
      {...props}
    />
  )
}

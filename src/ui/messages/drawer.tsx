// biome-ignore lint/style/noRestrictedImports: all other files use this one.
import { Drawer as MaterialDrawer, type DrawerProps as MaterialDrawerProps } from '@mui/material'
import { useLayer } from '../layers'

interface DrawerProps extends Omit<MaterialDrawerProps, 'onClose'> {
  readonly onClose: () => void
}

/** A panel that slides in from an edge of the screen. */
export function Drawer({ open = true, onClose, ...props }: DrawerProps) {
  useLayer(onClose, open)
  return <MaterialDrawer open={open} onClose={() => onClose()} {...props} />
}

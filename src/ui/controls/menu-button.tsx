/*
 * Lets the caller draw a button and attaches a menu to the element that was clicked. Two states
 * control the menu: `anchor` decides whether it is rendered at all, and `isOpen` whether it is
 * shown. Closing only clears `isOpen`; the anchor stays until the exit transition has ended, and
 * then the menu is unmounted.
 */
import Check from '@mui/icons-material/Check'
import { Divider, ListItemIcon, ListItemText, MenuItem } from '@mui/material'
import { type ReactElement, type ReactNode, useState } from 'react'
import { Menu } from './menu'

interface MenuEntry {
  /**
   * Also the React key. The groups are flattened into one list, so a label must be unique across
   * the whole menu.
   */
  readonly label: string
  readonly icon: ReactNode
  readonly colour?: string
  /** Only for entries that are switched on and off. */
  readonly checked?: boolean
  /**
   * The result is ignored, and a returned promise is not awaited.
   */
  readonly run: () => unknown
}

export interface MenuButtonProps {
  /** Renders the button. `open` opens the menu. */
  readonly button: (open: (event: { readonly currentTarget: Element }) => void) => ReactElement
  /** Groups are separated by a line. */
  readonly groups: readonly (readonly MenuEntry[])[]
}

/** A button that opens a menu above it. */
export function MenuButton({ button, groups }: MenuButtonProps) {
  const [anchor, setAnchor] = useState<Element | null>(null)
  // Separate from `anchor`, because the menu needs its anchor while it fades out. Clearing the
  // anchor at once would remove the menu without a transition.
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  const choose = (run: MenuEntry['run']) => {
    // Closing comes first, so the menu also closes when `run` throws or takes long.
    close()
    void run()
  }
  return (
    <>
      {button((event) => {
        setAnchor(event.currentTarget)
        setOpen(true)
      })}
      {/* Rendered only while it is open, because a strip of colours has dozens of menus. */}
      {anchor && (
        <Menu
          open={isOpen}
          anchorEl={anchor}
          onClose={close}
          anchorOrigin={{ vertical: 'top', horizontal: 'center' }}
          transformOrigin={{ vertical: 'bottom', horizontal: 'center' }}
          slotProps={{
            paper: { sx: { borderRadius: '16px' } },
            transition: { onExited: () => setAnchor(null) },
          }}
        >
          {groups.flatMap((group, index) => [
            ...(index > 0 ? [<Divider key={index} />] : []),
            ...group.map(({ label, icon, colour, checked, run }) => (
              <MenuItem
                key={label}
                role={checked === undefined ? 'menuitem' : 'menuitemcheckbox'}
                aria-checked={checked}
                onClick={() => choose(run)}
                sx={{ minHeight: 44, color: colour }}
              >
                <ListItemIcon sx={{ color: colour ?? (checked ? 'primary.main' : undefined) }}>
                  {icon}
                </ListItemIcon>
                <ListItemText>{label}</ListItemText>
                {checked && <Check color="primary" sx={{ marginInlineStart: 2 }} />}
              </MenuItem>
            )),
          ])}
        </Menu>
      )}
    </>
  )
}

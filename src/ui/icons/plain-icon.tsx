import SvgIcon, { type SvgIconProps } from '@mui/material/SvgIcon'
import type { ReactNode } from 'react'
import { classes } from '../controls/press'
import styles from './plain-icon.module.css'

/** What only an icon with styles of its own understands. */
const styled = ['sx', 'color', 'fontSize', 'htmlColor', 'titleAccess', 'inheritViewBox'] as const

/**
 * Takes the place of the function with which the icon package makes its icons: a plain picture is drawn in half the
 * time. The build puts it there.
 */
export default function createPlainIcon(paths: ReactNode, name: string) {
  function Icon({ className, ...props }: SvgIconProps) {
    if (styled.some((key) => props[key] !== undefined)) {
      return (
        <SvgIcon className={className} {...props}>
          {paths}
        </SvgIcon>
      )
    }
    return (
      <svg
        className={classes(styles.icon, className)}
        viewBox="0 0 24 24"
        aria-hidden
        {...(props as React.SVGProps<SVGSVGElement>)}
      >
        {paths}
      </svg>
    )
  }
  Icon.muiName = 'SvgIcon'
  Icon.displayName = `${name}Icon`
  return Icon
}

import SvgIcon, { type SvgIconProps } from '@mui/material/SvgIcon'
import type { ReactNode, SVGProps } from 'react'
import { classes } from '../controls/press'
import styles from './plain-icon.module.css'

/** Props that only the original, styled icon supports. */
const styled = ['sx', 'color', 'fontSize', 'htmlColor', 'titleAccess', 'inheritViewBox'] as const

function drawIcon(paths: ReactNode, { className, ...props }: SvgIconProps) {
  if (styled.some((key) => props[key] !== undefined)) {
    return (
      <SvgIcon className={className} {...props}>
        {paths}
      </SvgIcon>
    )
  }
  const picture = { ...props, className: classes(styles.icon, className) } as SVGProps<SVGSVGElement>
  return (
    <svg viewBox="0 0 24 24" aria-hidden {...picture}>
      {paths}
    </svg>
  )
}

/** Replaces the icon package's factory at build time: a plain svg renders in half the time. */
export default function createPlainIcon(paths: ReactNode, name: string) {
  const icon = (props: SvgIconProps) => drawIcon(paths, props)
  return Object.assign(icon, { muiName: 'SvgIcon', displayName: `${name}Icon` })
}

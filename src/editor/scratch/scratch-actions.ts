/*
 * Gives each action of the scratch grid its icon, in one table from which the names of the actions
 * are derived too.
 */
import type { SvgIconComponent } from '@mui/icons-material'
import Deselect from '@mui/icons-material/Deselect'
import GridOn from '@mui/icons-material/GridOn'
import HighlightAlt from '@mui/icons-material/HighlightAlt'
import Input from '@mui/icons-material/Input'
import OpenWith from '@mui/icons-material/OpenWith'
import Output from '@mui/icons-material/Output'
import PanTool from '@mui/icons-material/PanToolOutlined'

/** The actions of the scratch grid, used by its buttons and its guide. */
export const scratchActions = {
  pan: PanTool,
  select: HighlightAlt,
  move: OpenWith,
  grid: GridOn,
  copy_from_main: Input,
  copy_to_main: Output,
  clear_selection: Deselect,
} satisfies Readonly<Record<string, SvgIconComponent>>

/**
 * The table uses satisfies instead of a type annotation, which keeps its literal keys. A new entry
 * therefore extends this union by itself.
 */
export type ScratchAction = keyof typeof scratchActions

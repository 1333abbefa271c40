/*
 * Joins the flat templates, the earring templates and one custom entry into a single list. The
 * custom entry has no layout of its own, so its picture borrows `waves`.
 */
import { staggeredLayout } from '../stagger-layout'
import { earringTemplates } from './earring-templates'
import { flatTemplates } from './flat-templates'
import type { StitchTemplate } from './stitch-template'
import { arrows, template } from './template-builder'

/**
 * Read as a cycle, the last zero joins the first two, giving three columns at zero and then three
 * at pos.
 */
const waves = staggeredLayout('columns', { sequence: ['zero', 'zero', 'pos', 'pos', 'pos', 'zero'] })

/** In the order of the new-design dialog. */
export const stitchTemplateCatalog: readonly StitchTemplate[] = [
  ...flatTemplates,
  ...earringTemplates,
  template({
    id: 'custom_layout',
    name: 'Custom',
    description: 'Create your own custom stagger layout',
    stitchStyle: 'loom',
    icon: 'sliders',
    sample: { motif: arrows, choice: { rows: 11, columns: 13 }, layout: waves },
  }),
]

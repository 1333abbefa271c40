import { boxContent } from '../public-copies'
import { Designer, getDesigner, refreshDesigners } from './designers-repository'

/** All designers on this device, for `useStore`. */
export const allDesigners = boxContent('designers', (id, record) => new Designer(id, record))

/** A `useQuery` description for one designer: from this device, else from the cloud. */
export const designerById = (id: string) => ({
  queryKey: ['designer', id],
  queryFn: async (): Promise<Designer | null> => {
    if (id && !getDesigner(id)) await refreshDesigners([id])
    return getDesigner(id)
  },
})

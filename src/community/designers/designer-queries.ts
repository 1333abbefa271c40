import { boxContent } from '../public-copies'
import { Designer, getDesigner, refreshDesigners } from './designers-repository'

/** Everybody whom this device knows, for `useStore`. */
export const allDesigners = boxContent('designers', (id, record) => new Designer(id, record))

/** One designer, for `useQuery`: from this device, else from the cloud. */
export const designerById = (id: string) => ({
  queryKey: ['designer', id],
  queryFn: async (): Promise<Designer | null> => {
    if (id && !getDesigner(id)) await refreshDesigners([id])
    return getDesigner(id)
  },
})

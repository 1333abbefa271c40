import { useLayoutEffect, useState } from 'react'

type PictureFile = Blob | Uint8Array<ArrayBuffer>

/** An address for a picture, for as long as the view shows it. */
export function usePictureAddress(picture: PictureFile | null): string | undefined {
  const [made, setMade] = useState<{ readonly picture: PictureFile; readonly address: string }>()
  // Before anything is painted: a picture that changes doesn't flicker.
  useLayoutEffect(() => {
    if (!picture) return
    const address = URL.createObjectURL(picture instanceof Blob ? picture : new Blob([picture]))
    setMade({ picture, address })
    return () => URL.revokeObjectURL(address)
  }, [picture])
  return made?.picture === picture ? made?.address : undefined
}

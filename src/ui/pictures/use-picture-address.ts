import { useLayoutEffect, useState } from 'react'

type PictureFile = Blob | Uint8Array<ArrayBuffer>

/** An object URL for a picture. It is revoked when the component unmounts. */
export function usePictureAddress(picture: PictureFile | null): string | undefined {
  const [made, setMade] = useState<{ readonly picture: PictureFile; readonly address: string }>()
  // A layout effect, so that the new address is set before painting and the picture does not flicker.
  useLayoutEffect(() => {
    if (!picture) return
    const address = URL.createObjectURL(picture instanceof Blob ? picture : new Blob([picture]))
    setMade({ picture, address })
    return () => URL.revokeObjectURL(address)
  }, [picture])
  return made?.picture === picture ? made?.address : undefined
}

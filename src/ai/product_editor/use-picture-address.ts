import { useEffect, useState } from 'react'

type Picture = Uint8Array<ArrayBuffer>

/** An address for the bytes of a picture, for as long as the view shows them. */
export function usePictureAddress(picture: Picture): string | undefined {
  const [made, setMade] = useState<{ readonly picture: Picture; readonly address: string }>()
  useEffect(() => {
    const address = URL.createObjectURL(new Blob([picture]))
    setMade({ picture, address })
    return () => URL.revokeObjectURL(address)
  }, [picture])
  return made?.picture === picture ? made.address : undefined
}

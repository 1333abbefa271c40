import { TextField, type TextFieldProps } from '@mui/material'
import { useState } from 'react'
import { useLayer } from '../layers'

/** A field with a list of choices, each a `MenuItem`. */
export function SelectField({ slotProps, ...props }: TextFieldProps) {
  const [isOpen, setOpen] = useState(false)
  const close = () => setOpen(false)
  useLayer(close, isOpen)
  return (
    <TextField
      select
      slotProps={{ ...slotProps, select: { open: isOpen, onOpen: () => setOpen(true), onClose: close } }}
      {...props}
    />
  )
}

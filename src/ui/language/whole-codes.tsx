const code = /([A-Z0-9]+(?:-[A-Z0-9]+)+)/

/** A text whose codes are never broken at their hyphens. */
export const WholeCodes = ({ children }: { readonly children: string }) =>
  children.split(code).map((part, index) =>
    index % 2 === 0 ? (
      part
    ) : (
      <span key={index} style={{ whiteSpace: 'nowrap' }}>
        {part}
      </span>
    ),
  )

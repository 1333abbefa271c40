interface DescriptionLink {
  readonly label: string | null
  readonly url: string | null
}

/** Splits off the link at the end of a description: "To the bead kit_https://...". */
export function parseDescriptionLink(description: string | null): DescriptionLink {
  const text = description ?? ''
  for (const scheme of ['_https://', '_http://']) {
    const at = text.indexOf(scheme)
    if (at >= 0) return { label: text.slice(0, at) || null, url: text.slice(at + 1) }
  }
  return { label: text || null, url: null }
}

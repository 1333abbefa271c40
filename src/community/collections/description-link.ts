interface DescriptionLink {
  readonly label: string | null
  readonly url: string | null
}

/** A description may end in a link: "To the bead kit_https://...". */
export function parseDescriptionLink(description: string | null): DescriptionLink {
  const text = description ?? ''
  for (const scheme of ['_https://', '_http://']) {
    const at = text.indexOf(scheme)
    if (at >= 0) return { label: text.slice(0, at) || null, url: text.slice(at + 1) }
  }
  return { label: text || null, url: null }
}

import { Fragment, type ReactNode } from 'react'

/** Renders text in which "**" starts and ends bold type. */
export function parseBoldMarkup(text: string): ReactNode {
  return text
    .split('**')
    .map((piece, index) =>
      index % 2 === 1 && piece !== '' ? (
        <strong key={index}>{piece}</strong>
      ) : (
        <Fragment key={index}>{piece}</Fragment>
      ),
    )
}

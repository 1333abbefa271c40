import { Fragment, type ReactNode } from 'react'

/** Text in which "**" turns bold letters on and off. */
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

/*
 * Asks a question whose answers are a column of buttons in a dialog. A tap passes the answer of
 * that choice to close, which settles the promise from openDialog. The frame calls the same
 * function without an argument, so cancelling gives undefined.
 */
import { DialogContentText } from '@mui/material'
import type { ReactNode } from 'react'
import { classes, Press } from '../controls/press'
import { bidirectionalText } from '../theme'
import styles from './choose.module.css'
import { DialogFrame } from './dialog-frame'
import { openDialog } from './dialogs'

export interface Choice<Answer> {
  /**
   * Should not be undefined, which the caller could not tell from cancelling.
   */
  readonly answer: Answer
  /**
   * Also the React key of the button, so labels must differ within one question.
   */
  readonly label: string
  /**
   * Details in small type after the label. An empty string shows nothing.
   */
  readonly text?: string
  readonly icon?: ReactNode
  readonly danger?: boolean
  readonly disabled?: boolean
}

interface Choices<Answer> {
  readonly title: string
  readonly text?: string
  readonly choices: readonly Choice<Answer>[]
}

/** Lets the user choose one of several options. Undefined when they cancel. */
export function choose<Answer>({ title, text, choices }: Choices<Answer>): Promise<Answer | undefined> {
  return openDialog<Answer>((close) => (
    <DialogFrame title={title} onClose={close}>
      {text && (
        <DialogContentText sx={{ ...bidirectionalText, whiteSpace: 'pre-line', overflowWrap: 'anywhere' }}>
          {text}
        </DialogContentText>
      )}
      <div>
        {choices.map(({ answer, label, text: details, icon, danger, disabled }) => (
          <Press
            key={label}
            className={classes(styles.choice, danger && styles.danger)}
            disabled={disabled}
            onClick={() => close(answer)}
          >
            {icon}
            <span>
              {label}
              {details && <small>{details}</small>}
            </span>
          </Press>
        ))}
      </div>
    </DialogFrame>
  ))
}

/*
 * Answers each request by sealing its value in a worker.
 */
import { answerInBackground } from '../device/background-task'
import { sealValue } from './seal-value'

answerInBackground(sealValue)

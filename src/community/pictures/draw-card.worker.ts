/*
 * Runs `drawCard` in a worker, away from the page's thread.
 */
import { answerInBackground } from '../../platform/device/background-task'
import { drawCard } from './draw-card'

answerInBackground(drawCard)

/*
 * Draws design pictures in a worker, away from the page's thread.
 */
import { answerInBackground } from '../platform/device/background-task'
import { drawDesignPictures } from './draw-thumbnail'

answerInBackground(drawDesignPictures)

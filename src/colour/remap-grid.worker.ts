/*
 * Runs `nearestColours` in a worker for the requests that `findBeadColors` sends.
 */
import { answerInBackground } from '../platform/device/background-task'
import { nearestColours } from './nearest-colour'

answerInBackground(nearestColours)

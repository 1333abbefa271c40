/*
 * Answers scale requests in a worker with the JPEG bytes from `scaledJpeg`.
 */
import { answerInBackground } from './background-task'
import { scaledJpeg } from './picture-codec'

answerInBackground(scaledJpeg)

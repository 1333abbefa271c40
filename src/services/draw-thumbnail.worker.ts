import { answerInBackground } from '../platform/device/background-task'
import { drawThumbnail } from './draw-thumbnail'

answerInBackground(drawThumbnail)

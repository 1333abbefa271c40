/** The first expression that matches the error decides which message is shown. */
const messages: readonly (readonly [pattern: RegExp, message: string])[] = [
  [/network|connection/, 'Network error. Please check your internet connection and try again.'],
  [/timeout/, 'Request timed out. The AI is taking too long. Please try again.'],
  [/quota|rate limit/, 'API quota exceeded. Please try again later.'],
  [/authentication|unauthorized/, 'Authentication error. Please restart the app and try again.'],
  [/firebase not initialized/, 'App initialization error. Please restart the app.'],
  [/no image/, 'No image was generated. Try adding "generate an image" to your prompt.'],
  [/invalid|format/, 'Invalid image format. Please try capturing the screenshot again.'],
]

/** The message for the user when the image model did not return a picture. */
export function aiErrorMessage(error: unknown): string {
  const text = String(error).toLowerCase()
  const message = messages.find(([pattern]) => pattern.test(text))?.[1]
  return message ?? 'An error occurred while generating the image. Please try again.'
}

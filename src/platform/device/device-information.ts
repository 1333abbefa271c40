/** The first match counts, because many browsers also name those that they are derived from. */
const browsers: readonly (readonly [mark: RegExp, name: string])[] = [
  [/\bEdgi?O?S?A?\//, 'Edge'],
  [/\bOPR\//, 'Opera'],
  [/SamsungBrowser/, 'Samsung Internet'],
  [/Firefox|FxiOS/, 'Firefox'],
  [/Chrome|CriOS/, 'Chrome'],
  [/Safari/, 'Safari'],
]

const systems: readonly (readonly [mark: RegExp, name: string])[] = [
  [/Android/, 'Android'],
  [/iPhone/, 'iPhone'],
  [/iPad/, 'iPad'],
  [/CrOS/, 'ChromeOS'],
  [/Windows/, 'Windows'],
  [/Macintosh/, 'macOS'],
  [/Linux/, 'Linux'],
]

/** True on iPhones and iPads. */
export const isAppleTouch = () => 'standalone' in navigator && navigator.maxTouchPoints > 0

/**
 * True when an iPhone or iPad shows the application as a web page and not from the home screen. Safari stores less for
 * such a page.
 */
export const isAppleBrowserTab = () => isAppleTouch() && !(navigator as { standalone?: boolean }).standalone

/** For example "Chrome on Android". Null when the browser reveals neither. */
export function currentDeviceModel(userAgent = globalThis.navigator?.userAgent ?? ''): string | null {
  const known = [browsers, systems].map((names) => names.find(([mark]) => mark.test(userAgent))?.[1])
  return known.filter(Boolean).join(' on ') || null
}

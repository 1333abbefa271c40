/** The first that fits: many browsers also name the ones that they descend from. */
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

/** iPhones and iPads. */
export const isAppleTouch = () => 'standalone' in navigator && navigator.maxTouchPoints > 0

/** Safari keeps less for a page that is not on the home screen. */
export const isPassingVisit = () => isAppleTouch() && !(navigator as { standalone?: boolean }).standalone

/** "Chrome on Android": as much as a browser tells of its device. None when it hides both. */
export function currentDeviceModel(userAgent = globalThis.navigator?.userAgent ?? ''): string | null {
  const known = [browsers, systems].map((names) => names.find(([mark]) => mark.test(userAgent))?.[1])
  return known.filter(Boolean).join(' on ') || null
}

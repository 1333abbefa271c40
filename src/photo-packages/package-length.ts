/** Any shorter file is no package, whatever it is called. In bytes. */
export const leastPackageLength = 100 * 1024 * 1024

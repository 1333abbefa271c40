/** In bytes. A shorter file cannot be a package. */
export const leastPackageLength = 100 * 1024 * 1024

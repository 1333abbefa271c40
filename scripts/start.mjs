// npm start: installs and builds what is missing, then serves the application.
import { networkInterfaces } from 'node:os'
import { certificateFor } from './certificate.mjs'
import { buildWhenNeeded, builtFolder, installWhatIsMissing } from './prepare.mjs'
import { serveFolder } from './static-server.mjs'

installWhatIsMissing()
buildWhenNeeded()

/**
 * A PORT that is missing, 0 or not a number gives 4100.
 */
const port = Number(process.env.PORT) || 4100
const localPort = await serveFolder(builtFolder, { port, host: '127.0.0.1' })
console.log(`\nOrvane is ready.\n\n  On this machine  http://localhost:${localPort}`)

const addresses = Object.values(networkInterfaces())
  .flat()
  .filter((address) => address.family === 'IPv4' && !address.internal)
  .map(({ address }) => address)

// Phones get a server of their own over HTTPS, since its certificate has to name the addresses of
// this machine. Without a network only the local server runs.
if (addresses.length > 0) {
  const { key, cert } = await certificateFor(addresses)
  // No host is given, so it listens on all interfaces. From 4100 the first port tried is 4443.
  const networkPort = await serveFolder(builtFolder, { port: port + 343, certificate: { key, cert } })
  for (const address of addresses) console.log(`  On a phone       https://${address}:${networkPort}`)
  console.log('\nThe phone must be in the same network. It asks once whether it may trust this machine.')
}
console.log('\nStop with Ctrl+C.')

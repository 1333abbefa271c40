// Creates a certificate for the addresses of this machine. Browsers give storage, encryption and files only to secure
// pages, so a phone must use https.
import { join } from 'node:path'
import { cacheFolder, readOr, writeCached } from './prepare.mjs'

const day = 24 * 60 * 60 * 1000

/** Returns the previous certificate while it is valid, so that a phone has to accept it only once. */
export async function certificateFor(addresses) {
  const known = JSON.parse(readOr(join(cacheFolder, 'certificate.json'), 'null'))
  const fits =
    known && known.expires > Date.now() + 7 * day && addresses.every((one) => known.addresses.includes(one))
  if (fits) return known

  const { generate } = await import('selfsigned')
  const notAfterDate = new Date(Date.now() + 365 * day)
  const made = await generate([{ name: 'commonName', value: 'Orvane on this machine' }], {
    keyType: 'ec',
    algorithm: 'sha256',
    notAfterDate,
    extensions: [
      { name: 'basicConstraints', cA: false },
      { name: 'keyUsage', digitalSignature: true },
      { name: 'extKeyUsage', serverAuth: true },
      { name: 'subjectAltName', altNames: addresses.map((ip) => ({ type: 7, ip })) },
    ],
  })
  const certificate = { addresses, expires: notAfterDate.getTime(), key: made.private, cert: made.cert }
  writeCached('certificate.json', JSON.stringify(certificate))
  return certificate
}

/*
 * Uploads files to Firebase Storage and finds their download addresses. The first request imports
 * and sets up the SDK; the promise of that is kept, so requests that arrive during the setup share
 * it.
 */
import type { FirebaseApp } from 'firebase/app'
import type { CloudFiles } from '../cloud'
import { withCloudErrors } from './firebase-error'

export function firebaseFiles(app: FirebaseApp, testServer?: string): CloudFiles {
  async function openStorage() {
    const sdk = await import('firebase/storage')
    const storage = sdk.getStorage(app)
    // By default the SDK retries for minutes while the user waits. In milliseconds.
    storage.maxOperationRetryTime = 10_000
    // Uploads get a minute and other requests ten seconds. When the time runs out, the SDK reports
    // 'retry-limit-exceeded', which `toCloudError` turns into a lost connection.
    storage.maxUploadRetryTime = 60_000
    if (testServer) {
      const { hostname, port } = new URL(testServer)
      sdk.connectStorageEmulator(storage, hostname, Number(port))
    }
    return { sdk, storage }
  }
  let opened: ReturnType<typeof openStorage> | undefined
  const open = () => {
    opened ??= openStorage()
    return opened
  }

  return {
    async upload(path, { bytes, contentType, metadata, onProgress }) {
      const { sdk, storage } = await open()
      const file = sdk.ref(storage, path)
      const task = sdk.uploadBytesResumable(file, bytes, { contentType, customMetadata: { ...metadata } })
      task.on('state_changed', ({ bytesTransferred, totalBytes }) =>
        onProgress?.(bytesTransferred, totalBytes),
      )
      // The task can be awaited but is not a real promise; the async function makes it one, so
      // that its failure is converted too. The file has a download address only after this step.
      await withCloudErrors(async () => task)
      return withCloudErrors(() => sdk.getDownloadURL(file))
    },

    async downloadAddress(path) {
      const { sdk, storage } = await open()
      return withCloudErrors(() => sdk.getDownloadURL(sdk.ref(storage, path)))
    },
  }
}

/*
 * Calls a server function by its name and returns the data of its response. The SDK is imported
 * with the call, and asking for the functions of the same app and region again yields the same
 * instance.
 */
import type { FirebaseApp } from 'firebase/app'
import type { CloudFunctions } from '../cloud'
import { CloudError, ConnectionLost } from '../cloud-error'
import { toCloudError } from './firebase-error'

/**
 * Has to be the region where the functions are deployed, since it is part of the address that is
 * called.
 */
const region = 'europe-west1'

export function firebaseFunctions(app: FirebaseApp, testServer?: string): CloudFunctions {
  return {
    async call(name, input) {
      const { connectFunctionsEmulator, getFunctions, httpsCallable } = await import('firebase/functions')
      const functions = getFunctions(app, region)
      if (testServer) {
        const { hostname, port } = new URL(testServer)
        connectFunctionsEmulator(functions, hostname, Number(port))
      }
      try {
        return (await httpsCallable(functions, name)(input)).data
      } catch (thrown) {
        // Converts first, because the check below relies on the code without its prefix:
        // 'functions/internal' becomes 'internal'.
        const error = toCloudError(thrown)
        // The SDK's own error when no response came. A message from the server is never exactly this.
        if (error instanceof CloudError && error.code === 'internal' && error.message === 'internal')
          throw new ConnectionLost()
        throw error
      }
    },
  }
}

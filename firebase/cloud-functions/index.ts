/*
 * Publishes the sharing functions as callable Cloud Functions. `deployed` wraps each one by name:
 * it passes on the caller's data, user id and the shared document store, and translates errors for
 * the client.
 */
import { initializeApp } from 'firebase-admin/app'
import { getFirestore } from 'firebase-admin/firestore'
import { type FunctionsErrorCode, HttpsError, onCall } from 'firebase-functions/https'
import { sharingFunctions } from '../../src/community/sharing/server/sharing-functions'
import { CloudError } from '../../src/platform/cloud/cloud-error'
import { adminDocuments } from './admin-documents'

initializeApp()
/**
 * Needs the app that `initializeApp` has just set up, so the order matters.
 */
const documents = adminDocuments(getFirestore())

const deployed = (name: string) =>
  onCall({ region: 'europe-west1', maxInstances: 10 }, async ({ data, auth }) => {
    try {
      // A caller who isn't signed in arrives as `uid: null`, and missing data as an empty object.
      return await sharingFunctions[name](data ?? {}, { uid: auth?.uid ?? null }, documents)
    } catch (error) {
      // Only an `HttpsError` carries its code and message to the client; other errors arrive there
      // as a plain internal error.
      if (error instanceof CloudError) throw new HttpsError(error.code as FunctionsErrorCode, error.message)
      throw error
    }
  })

// Firebase deploys each named export as a function.
export const ensureSharingCard = deployed('ensureSharingCard')
export const listSharingContacts = deployed('listSharingContacts')
export const importSharingContact = deployed('importSharingContact')
export const removeSharingContact = deployed('removeSharingContact')
export const createOrvaneShare = deployed('createOrvaneShare')
export const previewOrvaneShare = deployed('previewOrvaneShare')
export const openOrvaneShare = deployed('openOrvaneShare')
export const saveOrvaneShare = deployed('saveOrvaneShare')

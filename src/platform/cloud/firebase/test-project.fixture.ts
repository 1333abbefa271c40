/** What the servers of the tests know the application as. */
export const project = {
  apiKey: 'none',
  appId: '1:1:web:1',
  messagingSenderId: '1',
  projectId: 'demo-orvane',
  storageBucket: 'demo-orvane.appspot.com',
  authDomain: '',
  measurementId: '',
  messagingPublicKey: '',
}

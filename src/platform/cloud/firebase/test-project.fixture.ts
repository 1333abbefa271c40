/** The project that the test servers know. */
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

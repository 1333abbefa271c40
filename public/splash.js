// Runs while the splash is shown, before the application. Its name never changes, so that old pages find it, too.

const { editorFiles, editorPage } = document.currentScript.dataset

/** Who opens the editor's address has its code on the way while storage opens. It runs only after that. */
if (location.pathname === editorPage) {
  for (const href of editorFiles.split(' ')) {
    document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href }))
  }
}

/** While a new version is on its way to the host, a part of the application may be missing for a moment. */
addEventListener(
  'error',
  ({ target }) => {
    if (target.type === 'module') setTimeout(tryAgain, 3000)
  },
  { capture: true },
)

/** The browser may have kept a wrong answer. It is replaced before the page loads anew. */
async function tryAgain() {
  const parts = document.querySelectorAll('script[type=module], link[rel=modulepreload]')
  try {
    await Promise.all([...parts].map(({ src, href }) => fetch(src ?? href, { cache: 'reload' })))
    location.reload()
  } catch {
    setTimeout(tryAgain, 3000) // without a connection the browser would show a page of its own
  }
}

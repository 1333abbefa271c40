// Runs before the application, while the splash is shown. Its name never changes: pages of every version find it.

const { editorFiles, editorPage } = document.currentScript.dataset

/** Loads the editor's code while storage opens. It runs only after that. */
if (location.pathname === editorPage) {
  for (const href of editorFiles.split(' ')) {
    document.head.append(Object.assign(document.createElement('link'), { rel: 'modulepreload', href }))
  }
}

/** During an upload, the host may have a page whose scripts haven't arrived yet. */
addEventListener(
  'error',
  ({ target }) => {
    if (target.type === 'module') setTimeout(tryAgain, 3000)
  },
  { capture: true },
)

/** Reloads the page, and first the browser's copies of the scripts: a wrong answer may be among them. */
async function tryAgain() {
  const parts = document.querySelectorAll('script[type=module], link[rel=modulepreload]')
  try {
    await Promise.all([...parts].map(({ src, href }) => fetch(src ?? href, { cache: 'reload' })))
    location.reload()
  } catch {
    setTimeout(tryAgain, 3000) // without a connection the browser would show a page of its own
  }
}

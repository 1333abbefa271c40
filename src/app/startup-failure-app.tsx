export function StartupFailureApp({ errorText }: { errorText: string }) {
  return <p>{errorText}</p>
}

/** What a flow of several steps needs of the screen that started it. Each flow adds its own questions. */
export interface FlowHost {
  /** Is the screen still there? */
  isShown(): boolean
  setBusy(busy: boolean): void
  showMessage(text: string): void
  goToLocation(path: string): void
}

/** The way into the app's shell. Arguments and replies are texts. */
export interface Bridge {
  call(name: string, argument?: string): void;
  callWithReply(done: (reply: string) => void, name: string, argument?: string): void;
}

/** What the native app offers the game. */
export interface NativeRuntime {
  createBridge(className: string): Bridge;
  onBackPressed(pressed: () => void): void;
  /** The game runs in the app's own engine, not in a web view. */
  isEngine?: boolean;
  /** The game leaves it here for the shell, which calls it once its SDK has started. */
  checkSdkLogin?(): void;
}

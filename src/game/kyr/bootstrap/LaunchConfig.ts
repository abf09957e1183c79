import type { WebSdk } from '#pf/WebSdk';

/** What the page that hosts the game may offer. */
export interface HostPage {
  /** The launch arguments, or the address where they are to be had. */
  gameArgs?: Record<string, unknown>;
  gameArgsUrl?: string;
  /** A picture that covers the stage until there is a loading screen, and one with the publisher's rights on it. */
  bsBg?: string;
  bsRights?: string;
  /** The page's own sign that something is going on. */
  loadingView?: { hideLoadingView(): void };
  /** Who plays, and what else the page can do for the game. */
  pfSDK?: WebSdk;
}

/** With what this client was started. A switch is on when its value is the text "true". */
export class LaunchConfig {
  static page: HostPage = {};
  static args: Readonly<Record<string, unknown>> = {};

  static init(args: Record<string, unknown> = {}): void {
    LaunchConfig.args = args;
  }

  /** Where errors are reported, if anywhere; the same goes for the next two. */
  static get errorLogURL(): string {
    return LaunchConfig.text('errorLogURL');
  }
  static get statisticsURL(): string {
    return LaunchConfig.text('statisticsURL');
  }
  static get storageUrl(): string {
    return LaunchConfig.text('storageUrl');
  }
  static get testAPIPath(): string {
    return LaunchConfig.text('testAPIPath');
  }
  /** The platform knows the text about the publisher's rights. */
  static get sdkRights(): boolean {
    return LaunchConfig.args.sdkRights === 'true';
  }
  /** The game is being reviewed: payments, gift codes and accounts stay out of sight. */
  static get isAudit(): boolean {
    return LaunchConfig.args.isAudit === 'true';
  }

  static text(name: string): string {
    const value = LaunchConfig.args[name];
    return value === undefined || value === null ? '' : String(value);
  }
}

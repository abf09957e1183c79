import type { Block } from '#game/resource/loader/ktxPath';
import type { WebSdk } from '#pf/WebSdk';

const BLOCKS: readonly Block[] = [8, 6, 4];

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
  /** Where developers want to see which figures and effects were asked for. */
  SaveLogS?: { log: string[] };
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

  /** More is logged than usual. */
  static get showlog(): boolean {
    return LaunchConfig.args.showlog === 'true';
  }
  /** The blocks of compressed pictures that may be asked for, the smallest files first: "true" for all, or a list: "8,6". */
  static get astc(): Block[] {
    const wanted = LaunchConfig.text('astc');
    return BLOCKS.filter((block) => wanted === 'true' || wanted.split(',').includes(String(block)));
  }

  static text(name: string): string {
    const value = LaunchConfig.args[name];
    return value === undefined || value === null ? '' : String(value);
  }
}

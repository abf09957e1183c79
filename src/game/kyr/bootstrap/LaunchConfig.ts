import type { Block } from '#game/resource/loader/ktxPath';
import type { MiniGlobals } from '#pf/mini/MiniRuntime';
import type { NativeRuntime } from '#pf/native/NativeRuntime';
import type { WebSdk } from '#pf/WebSdk';

const BLOCKS: readonly Block[] = [8, 6, 4];

/** The files that a quick-game runtime has kept. */
export interface FileCache {
  /** Replaces the list of them, in UTF-8. Fails when there is none. */
  writeIndex(text: string): Promise<void>;
  showToast(toast: { title: string; icon: 'none' }): void;
}

/** What the page that hosts the game may offer. */
export interface HostPage extends MiniGlobals {
  /** The launch arguments, or the address where they are to be had. */
  gameArgs?: Record<string, unknown>;
  gameArgsUrl?: string;
  /** A picture that covers the stage until there is a loading screen, and one with the publisher's rights on it. */
  bsBg?: string;
  bsRights?: string;
  /** The picture of its button that empties the cache, and the cache, on a runtime that keeps the game's files itself. */
  bsCache?: string;
  fileCache?: FileCache;
  /** The files of the program that are still to come, the main one first. The build names them. */
  gamePlayFiles?: { url: string; size: number }[];
  /** The page's own sign that something is going on. Its bar may have come so far, from 0 to 1. */
  loadingView?: { hideLoadingView(): void; readonly share?: number };
  /** Where developers want to see which figures and effects were asked for. */
  SaveLogS?: { log: string[] };
  /** Who plays, and what else the page can do for the game. */
  pfSDK?: WebSdk;
  native?: NativeRuntime;
}

/** With what this client was started. */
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
  /** What the publisher has issued for reports about players. */
  static get reportKey(): string {
    return LaunchConfig.text('reportKey');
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

  /** Whether a switch is on that hosts set to anything: "true", 1, "yes". Some turn it off with "false" or "0". */
  static isSet(name: string): boolean {
    return !['', 'false', '0'].includes(LaunchConfig.text(name));
  }

  static text(name: string): string {
    const value = LaunchConfig.args[name];
    return value === undefined || value === null ? '' : String(value);
  }
}

/*
 * Connects the game to a host whose runtime object holds the SDK, so `sdk` is read from `runtime`
 * instead of the page. Each return to the foreground is told as a scene change.
 */
import type { TextAnswer } from '../PfApi.ts';
import { gameNumber, MiniGamePf, needOnPage, tellSceneChange } from './MiniGamePf.ts';
import type { Calls, PackageTask } from './MiniRuntime.ts';

/** Taobao, whose runtime carries the SDK. */
export class PfApiTB extends MiniGamePf {
  protected override readonly reportKey = 'datatype';
  protected override readonly sdk = needOnPage(this.runtime.sdk);

  constructor() {
    super();
    this.runtime.onShow(tellSceneChange);
  }

  protected override safeTop(): number | undefined {
    return this.runtime.getSystemInfoSync().statusBarHeight;
  }

  protected override startOptions(): object {
    return { gameid: gameNumber(), isProduction: false };
  }

  protected override fetchPackage(wish: { name: string } & Calls): PackageTask {
    // This host spells the call with a capital P, and the type marks it optional, hence the
    // assertion.
    return this.runtime.loadSubPackage!(wish);
  }

  override checkContentSensitive(text: string, done: TextAnswer): void {
    // If the SDK gives no verdict, the text is let through as not sensitive.
    this.checkBySdk(text, done, () => done(false, text));
  }
}

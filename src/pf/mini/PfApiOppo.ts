/*
 * Adapts the quick-game base to a host whose SDK is built from the game number and a platform
 * name. The shortcut is looked up on construction and can be installed later, both ending in
 * `hasShortcut`. Toasts, copying and leaving go straight to the runtime.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { gameNumber, needOnPage, tellSceneChange } from './MiniGamePf.ts';
import { QuickGamePf } from './QuickGamePf.ts';

/** Oppo's quick games. */
export class PfApiOppo extends QuickGamePf {
  override canAddDesk = Boolean(this.runtime.hasShortcutInstalled) && !LaunchConfig.isSet('hideDesk');
  protected override readonly reportKey = 'datatype';
  protected override readonly sdk = new (needOnPage(LaunchConfig.page.QuickSDK))({
    GameID: gameNumber(),
    Platform: LaunchConfig.page.qgPF ?? 'OPPO',
  });

  constructor() {
    super();
    this.runtime.hasShortcutInstalled?.({
      success: (isThere) => {
        this.hasShortcut = isThere;
      },
    });
  }

  protected override safeTop(): number | undefined {
    return this.runtime.getSystemInfoSync().statusBarHeight;
  }

  /**
   * This SDK gets its game number in the constructor above, so there is nothing left to give at
   * the start.
   */
  protected override startOptions(): undefined {}

  override alert(text: string): void {
    this.runtime.showToast({ title: text, message: text, icon: 'none' });
  }

  override add2Desktop(): void {
    const success = () => {
      // Set before the change is told, so that listeners already see the shortcut.
      this.hasShortcut = true;
      tellSceneChange();
    };
    this.runtime.installShortcut?.({ success });
  }

  protected override processSDKRecharge(order: object): void {
    this.sdk.pay?.(order);
  }

  override copyStr(text: string): void {
    // The same text goes under both keys that the runtime's type allows.
    this.runtime.setClipboardData({ text, data: text });
  }

  override sdkExit(): void {
    this.runtime.exitApplication?.();
  }
}

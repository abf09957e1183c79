/*
 * Adapts the quick-game base to a host whose SDK comes as a class on the page. Payment goes to
 * that SDK, while sharing and copying use inherited helpers, and a failed payment or share is
 * shown to the player by `alert`. Texts are judged by the runtime's own check.
 */
import { LaunchConfig } from '#game/kyr/bootstrap/LaunchConfig';
import { leaveUnchecked } from '../checkTextSensi.ts';
import type { TextAnswer } from '../PfApi.ts';
import { gameNumber, needOnPage, outcomeOf, reasonOf } from './MiniGamePf.ts';
import { QuickGamePf } from './QuickGamePf.ts';

/** Bilibili, which checks texts itself. */
export class PfApiBili extends QuickGamePf {
  protected override readonly sdk = new (needOnPage(LaunchConfig.page.BiliSDK))();

  protected override startOptions(): object {
    return { GameID: gameNumber() };
  }

  protected override processSDKRecharge(order: object): void {
    this.sdk.purchase({ ...order, fail: (error) => this.alert(`支付失败 ${reasonOf(error)}`) });
  }

  override initShareConfig(title: string): void {
    this.setShareMenu(title, this.gameIcon, (text) => this.alert(text));
  }

  override shareGame(title: string, _content: string, shared: () => void): void {
    this.shareByHost(title, this.gameIcon, shared, (text) => this.alert(text));
  }

  override copyStr(text: string): void {
    this.copyByHost(text);
  }

  /**
   * `done` gets the outcome turned round: a passed check says false, a failed one true. A silent
   * outcome is no verdict, so it goes to `leaveUnchecked` instead.
   */
  override async checkContentSensitive(content: string, done: TextAnswer): Promise<void> {
    const { ok, isSilent } = await outcomeOf((calls) => this.runtime.sensitiveWordCheck?.({ content, ...calls }));
    if (isSilent) leaveUnchecked(content, done);
    else done(!ok, content);
  }
}

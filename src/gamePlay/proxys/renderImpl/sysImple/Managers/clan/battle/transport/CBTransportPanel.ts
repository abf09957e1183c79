/*
 * Lists the player's own convoys, sends them off with an escort and swaps them for others at a
 * price. `RET_TRANSPORT_TASKS` is awaited after a start or a refresh, and each such answer
 * replaces the whole list through `openPanel`. The page opens only during the hours for setting
 * out; a countdown ends them and turns the frame to its other tab.
 */
import type { pbClanWarReturnTransportTasks } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { guildPK5UI } from '#ui/guildPK5UI';
import { SysRef } from '../../../../SysRef.ts';
import { IntroPanel } from '../../../Others/IntroPanel.ts';
import { CoinIcon } from '../../../shop/CoinIcon.ts';
import { CoinType } from '../../../shop/CoinType.ts';
import { CBClanConsultManager } from '../clan/CBClanConsultManager.ts';
import { CBTransportOptType, ClanBattleCmd, WarGp } from '../cmd/ClanBattleCmd.ts';
import { WarPage } from '../WarPage.ts';
import { hourOn } from '../warRules.ts';
import { CLOCK_FORMAT, CONVOY_HELP, type Convoy, hasLeft, lineUp, NO_CONVOYS_TEXT, toConvoy } from './convoyViews.ts';

const OTHER_CONVOYS = { qtype: CBTransportOptType.EQT_REFRESH };

/** The player's convoys of the day. */
export class CBTransportPanel extends WarPage<guildPK5UI> {
  private convoys: readonly Convoy[] = [];
  /** Turns the frame to what can still be done when convoys no longer set out. */
  turnAway?: () => void;

  constructor() {
    super(guildPK5UI);
  }

  override initManager(): void {
    this.listen(ClanBattleCmd.RET_TRANSPORT_TASKS, this.openPanel);
    // The player's balance is drawn here too, so a change of wealth needs a redraw even if the
    // convoys stay the same.
    this.listen(UINotice.UPDATE_WEALTH, this.redraw);
  }

  openPanel({ tasks }: pbClanWarReturnTransportTasks): void {
    // The remaining seconds become a moment of arrival here, on receipt; converting them later
    // would push the arrival back.
    this.convoys = tasks.map(toConvoy);
    this.redraw();
  }

  override beforeOpen(): boolean {
    const { isTransport } = SysRef.clanBattleManager;
    if (!isTransport) SendMsgTools.msgByID(NO_CONVOYS_TEXT);
    return isTransport;
  }

  override initPanel(): void {
    const { view } = this;
    for (const icon of [view.imgIcon, view.imgRefreshCoin]) icon.getScript(CoinIcon)!.coinType = CoinType.YB;
    view.labRefreshCost.text = this.getGpV(WarGp.CONVOY_REFRESH_PRICE);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(CONVOY_HELP));
    view.btnPreserve.on('tap', this, () => CBClanConsultManager.getMe().leadHere());
    view.btnRefresh.on('tap', this, this.askForOthers);
  }

  override afterOpen(): void {
    // The clock runs to the end of the hours, not to their start: with an opening hour of 10 and a
    // length of 7200 seconds it stops at 12:00.
    const opens = hourOn(serverTime(), this.getGpV(WarGp.CONVOY_HOUR));
    TimerServer.countDown(
      opens + this.getGpV(WarGp.CONVOY_SECONDS),
      this,
      this.view.labRefreshTime,
      this.hoursEnd,
      CLOCK_FORMAT,
    );
  }

  private hoursEnd(): void {
    SendMsgTools.msgByID(NO_CONVOYS_TEXT);
    this.turnAway?.();
  }

  override askServer(): void {
    this.sendRpcNotice(ClanBattleCmd.REQ_TRANSPORT, { qtype: CBTransportOptType.EQT_RETURN });
  }

  override afterClose(): void {
    // The countdown is tied to this page; left running, it would call `hoursEnd` after the page
    // has closed.
    TimerServer.stopDown(this);
  }

  override draw(): void {
    const { view, convoys } = this;
    view.listTransport.array = convoys;
    // Grayed once no convoy is left at home. That also holds for an empty list, where `every`
    // gives true.
    view.btnRefresh.gray = convoys.every(({ task }) => hasLeft(task));
    view.labCost.text = StrTools.getCurrencyStr(CoinType.getCoinNum(CoinType.YB));
  }

  /** No escort is lined up for a convoy that is about to be replaced, or that is just getting one. */
  start({ task }: Convoy): void {
    // The index is all that is kept for the order, because the list may be replaced while the
    // player is still in the formation editor.
    const { tmpIndex: taskIndex } = task;
    if (this.isOnItsWay(ClanBattleCmd.REQ_TRANSPORT, OTHER_CONVOYS)) return;
    if (this.isOnItsWay(ClanBattleCmd.REQ_STATR_TRANSPORT_TASK, { taskIndex })) return;
    // The callback runs when the editor yields a formation; without one nothing is sent.
    lineUp((_formation) =>
      this.request(
        ClanBattleCmd.REQ_STATR_TRANSPORT_TASK,
        { taskIndex, _formation },
        ClanBattleCmd.RET_TRANSPORT_TASKS,
      ),
    );
  }

  private askForOthers(): void {
    this.request(ClanBattleCmd.REQ_TRANSPORT, OTHER_CONVOYS, ClanBattleCmd.RET_TRANSPORT_TASKS);
  }
}

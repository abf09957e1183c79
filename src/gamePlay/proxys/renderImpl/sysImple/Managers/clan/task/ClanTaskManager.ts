/*
 * Keeps two answers of the server, the member's own task log and the guild's shared activity, and
 * derives levels, chests, prizes and red dots from them on demand. A new task log or a change of
 * the guild first renews the attribute bonus of the cards and then refreshes; a new activity log
 * or a change of wealth only refreshes. Taps send requests and change nothing here: the new state
 * is shown once the server's messages replace the stored ones.
 */
import type { stGuildActiveLog, stSyncGuildTaskData } from '#game/kyr/netconnection/command';
import { RoundGauge } from '#game/kyr/render/sysTools/comp/RoundGauge';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { guild10UI } from '#ui/guild10UI';
import { nextText } from '../../attr/riseRows.ts';
import { CardTool } from '../../card/CardTool.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { ReChargeUtils } from '../../recharge/ReChargeUtils.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { ClanCmd, ClanGp, FUNDS_ITEM } from '../ClanCmd.ts';
import { ClanRoom } from '../ClanRoom.ts';
import { aliverwd, ClanLevelTpl } from '../ClanTpl.ts';
import { ClanDot, takesPartIn } from '../clanDots.ts';
import { GREY, LACKING } from '../clanWords.ts';
import { compareAttrs } from '../compareAttrs.ts';
import { MyClanData } from '../MyClanData.ts';
import { activityRow, type ClanActUpTpl, ClanTaskTpl, clanActivityBonus, nextPrize } from './activityRules.ts';
import type { ActivityChest } from './ClanActBox.ts';
import { ClanActRwdTips } from './ClanActRwdTips.ts';
import { ClanTaskCmd } from './ClanTaskCmd.ts';

const Text = { HELP: 873, TOP_LEVEL: 989 };

/** What a member does for the guild each day: tasks, donations, and the chests that all of them fill together. */
export class ClanTaskManager extends ClanRoom<guild10UI> {
  /**
   * Both stay undefined until the server has spoken, so each reader falls back to 0 or to an empty
   * result.
   */
  private own?: stSyncGuildTaskData;
  private shared?: stGuildActiveLog;
  private gauge!: RoundGauge;

  constructor() {
    super(guild10UI);
  }

  override initManager(): void {
    this.listen(ClanTaskCmd.MSG_TASK_INFO, (sync) => {
      this.own = sync;
      this.updateBonus();
    });
    this.listen(ClanTaskCmd.RET_CLAN_ACTIVE, (log) => {
      this.shared = log;
      this.refresh();
    });
    // The bonus depends on the guild's id as well as on the level, so joining or leaving must
    // renew it too.
    this.listen(ClanCmd.CLAN_UPDATED, this.updateBonus);
    this.listen(ItemCmd.UPDATE_WEALTH, this.refresh);
    // Lit by any one of three things: a first donation that can be paid, a level prize that is
    // due, or a chest that is full and unclaimed. Until the donation count is known it stays dark.
    RDBinder.watch(this, ClanDot.ACTIVITY, () => {
      if (!takesPartIn(FunID.CLAN) || !MyClanData.GiveTime) return false;
      return this.invitesToDonate || this.hasPrize || this.chests.some(({ canGet, hasGet }) => canGet && !hasGet);
    });
  }

  /**
   * The level travels as the itemid of val, and the points towards the next level as its
   * itemcount.
   */
  get level(): number {
    return this.own?.val?.itemid ?? 0;
  }

  private get guildRow(): ClanLevelTpl | undefined {
    return ClanLevelTpl.peek(MyClanData.clanLev);
  }

  private get donated(): number {
    return MyClanData.GiveTime?.nTimes ?? 0;
  }

  /**
   * Only the first donation is advertised. Once one is made the hint goes out, even if more are
   * allowed and affordable.
   */
  private get invitesToDonate(): boolean {
    const first = this.guildRow?.payGet[0];
    return !this.donated && first !== undefined && CoinType.getCoinNum(first.coinType) >= first.price;
  }

  /**
   * Thresholds, prizes and claims are matched by position, and the server counts chests from 1.
   * With thresholds 50 and 100 and an activity of 60, chest 1 can be had and chest 2 can't.
   * Without a row for the guild's level there are no chests.
   */
  private get chests(): ActivityChest[] {
    const { guildRow, shared } = this;
    if (!guildRow) return [];
    return guildRow.aliveCond.map((aliveVal, i) => ({
      idx: i + 1,
      aliveVal,
      tpl: aliverwd(guildRow)[i] ?? [],
      canGet: (shared?.value ?? 0) >= aliveVal,
      hasGet: shared?.infos.some(({ index }) => index === i + 1) ?? false,
    }));
  }

  private get prize(): ClanActUpTpl | undefined {
    return nextPrize(this.own?.prize ?? 0);
  }

  /**
   * When no prize is left, infinity stands in for its level and the comparison fails, so no hint
   * is lit.
   */
  private get hasPrize(): boolean {
    return (this.prize?.lev ?? Number.POSITIVE_INFINITY) <= this.level;
  }

  /**
   * Hands the bonus over before refreshing. Outside a guild the id is falsy, and clanActivityBonus
   * then yields no attributes, which takes away an earlier bonus.
   */
  private updateBonus(): void {
    CardTool.setOwned(clanActivityBonus, { simpleinfo: { clanid: MyClanData.CalnId, guildtaskLev: this.level } });
    this.refresh();
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.gauge = new RoundGauge(view.imgTaskVal, true);
    view.btnDonate.on('tap', this, this.donate);
    view.btnGet.on('tap', this, this.claimPrize);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  override draw(): void {
    const { view, chests } = this;
    const activity = this.shared?.value ?? 0;
    this.showLevel();
    this.showDonation();
    // Tasks are joined to the log by their type, not their id, and one that isn't logged counts as
    // 0. Unfinished tasks come first, and within each group the table's order decides.
    view.listTask.array = ClanTaskTpl.all
      .map((tpl) => {
        const progress = this.own?.log.find(({ itemid }) => itemid === tpl.type)?.itemcount ?? 0;
        return { tpl, progress, unFinish: progress !== tpl.num };
      })
      .sort((a, b) => Number(b.unFinish) - Number(a.unFinish) || a.tpl.order - b.tpl.order);
    view.labAct.text = activity;
    view.listRwd.array = chests;
    // Measured against the last chest's threshold: 60 of 120 fills half. The 1 avoids a division
    // by undefined when there are no chests.
    view.barProgress.value = activity / (chests.at(-1)?.aliveVal ?? 1);
  }

  private showLevel(): void {
    const { view, level } = this;
    const points = this.own?.val?.itemcount ?? 0;
    // Missing at the top level, where the text says so, the gauge is full and there are no further
    // attributes to compare.
    const next = activityRow(level + 1);
    view.labLev.text = level;
    view.btnGet.visible = this.prize !== undefined;
    view.imgTipGet.visible = this.hasPrize;
    view.labProgress.text = next ? StrTools.progress(points, next.cost) : StrTools.toStr(Text.TOP_LEVEL);
    this.gauge.share = next ? points / next.cost : 1;
    view.listAttr1.array = compareAttrs(activityRow(level)?.attrs ?? [], next?.attrs ?? []).map(
      ({ type, value, nextValue }) => ({
        icon: { resID: AttrType.getSimbolRes(type) },
        name: `${AttrType.toName(type)}：`,
        value: AttrType.toStr(type, value),
        next: nextText(AttrType.toStr(type, value), AttrType.toStr(type, nextValue)),
      }),
    );
  }

  /**
   * The price depends on how many donations were made. The index is held at the last permitted
   * one, so with a limit of 3 and 3 made, row 2 is still shown beside the disabled button.
   */
  private get donation() {
    return this.guildRow?.payGet[Math.min(this.donated, this.getGpV(ClanGp.DONATIONS) - 1)];
  }

  private showDonation(): void {
    const { view, donated, donation } = this;
    const limit = this.getGpV(ClanGp.DONATIONS);
    view.btnDonate.disabled = donated >= limit;
    view.lanDonate.text = `${donated}/${limit}`;
    view.imgTipDonate.visible = this.invitesToDonate;
    // Without a row the count and the button are already right, and the cost and reward cells stay
    // as they were.
    if (!donation) return;
    const { coinType, price, contribution, funds } = donation;
    const held = CoinType.getCoinNum(coinType);
    view.imgCost1.resID = CoinType.getCoinResId(coinType);
    view.labCost1.text = StrTools.heldOf(held, price);
    view.labCost1.color = held >= price ? GREY : LACKING;
    view.listItem.array = [
      { dwBaseId: CoinType.getCoinItem(CoinType.CLAN_CONTRI), dwCount: contribution },
      ...funds.map((dwCount) => ({ dwBaseId: FUNDS_ITEM, dwCount })),
    ];
  }

  // ---- what it sends ----

  private donate(): void {
    const { coinType = 0, price = 0 } = this.donation ?? {};
    const answers = [ClanCmd.MSG_CODE, ClanCmd.MSG_PLAYER_GIVE_TIMES];
    // The request goes out from the callback handed to spend. It carries the number of the
    // donation about to be made, counted from 1: after one donation it sends 2.
    ReChargeUtils.spend(coinType, price, '1次公会捐献', () =>
      this.request(ClanCmd.REQ_CLAN_GIVE_ITEM, { nIndex: this.donated + 1 }, answers),
    );
  }

  private claimPrize(): void {
    // The button is visible only while a prize is left, which is what the assertion relies on.
    const { lev, rwds } = this.prize!;
    // nextPrize gives the lowest row still unclaimed, so prizes are taken one by one. One whose
    // level isn't reached yet is previewed and not requested.
    if (this.hasPrize) this.request(ClanTaskCmd.REQ_GET_RWD, { index: lev }, ClanCmd.MSG_CODE);
    else ClanActRwdTips.getMe().open({ desc: `活跃等级达到${lev}级后可领取以下奖励`, tpl: rwds });
  }

  /**
   * Called by ClanActBox with the chest's number counted from 1, after it has checked that the
   * chest is full and unclaimed.
   */
  openChest(index: number): void {
    this.request(ClanTaskCmd.REQ_CLAN_ACTIVE, { index }, ClanCmd.MSG_CODE);
  }
}

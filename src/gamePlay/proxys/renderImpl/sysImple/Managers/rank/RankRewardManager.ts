/*
 * Keeps the holders of each achievement and the player's own claims, and derives from them what
 * the reward list, the red dots and the claim buttons show. The two arrive in separate messages,
 * in either order, and each ends in `changed`, which refreshes everything that depends on them.
 * Claims go out as requests and leave this state alone; it changes only when the server's messages
 * come.
 */
import type { pbChartAchPlayerInfo, pbChartAchSimpleInfo } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { paihangjiangliUI } from '#ui/paihangjiangliUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { claimedLast, isClaimable, type Milestone } from './milestones.ts';
import { isOpen } from './modeRankings.ts';
import { RankAchOpt, RankCmd } from './RankCmd.ts';
import { RankDetailTip } from './RankDetailTip.ts';
import { RankID } from './RankID.ts';
import { RankAchTpl } from './tpl/RankAchTpl.ts';

const NOTHING_TO_CLAIM_TEXT = 1780;

/** The achievements of the rankings: who reached each first, and which rewards the player has claimed. */
export class RankRewardManager extends ManagerBase<paihangjiangliUI> {
  /** By achievement, the earliest first. */
  private holders = new Map<number, pbChartAchPlayerInfo[]>();
  /** Unknown until the server has told it; nothing is offered before. */
  private claimed?: ReadonlySet<number>;
  /**
   * The ranking whose achievements are listed; 0 means none was chosen, and the list then falls
   * back to `RankID.CP`.
   */
  private _rankType = 0;

  constructor() {
    super(paihangjiangliUI, { atlas: 'paihang.json', funcId: FunID.RANK, free: true });
  }

  // ---- what it hears ----

  override initManager(): void {
    this.listen(RankCmd.RET_CHARTACH_SIMPLE, this.takeHolders);
    this.listen(RankCmd.RET_CHARTACH_PRIZE, ({ prizegetlog }) => {
      this.claimed = new Set(prizegetlog);
      this.changed();
    });
    // Availability and level can change without a message about achievements, so these notices
    // also trigger a refresh.
    this.listen([UINotice.FUNC_CONDITION_INITED, UINotice.MASTER_LEVEL_CHANGE], this.changed);
    RDBinder.watch(this, RDType.RANK, () => this.claimable().length > 0);
  }

  private takeHolders({ infos }: pbChartAchSimpleInfo): void {
    // Each answer replaces the whole map; appending to the old one would list every holder twice
    // after a second request.
    this.holders = new Map();
    for (const { chartachindex: id, playerinfo } of infos) {
      // Keeps the order of the message: records for 7 by A, then 7 by B, give [A, B]. Records
      // without a player are skipped.
      if (playerinfo) this.holders.set(id, [...this.holdersOf(id), playerinfo]);
    }
    RankDetailTip.getMe().redraw();
    this.changed();
  }

  private changed(): void {
    this.redraw();
    RDBinder.recheck(this);
    SysRef.rankentranManager.checkTips();
    SysRef.rankManager.checkTips();
  }

  // ---- what it knows ----

  holdersOf(id: number): readonly pbChartAchPlayerInfo[] {
    return this.holders.get(id) ?? [];
  }

  /** The achievements of some rankings, or of all. */
  getAllActState(types?: readonly number[]): Milestone[] {
    // `srvData` is the earliest holder, or undefined while nobody has reached it. `bit` is also
    // false while the claims are unknown, so it doesn't prove that a reward is still unclaimed;
    // `claimable` tests for that first.
    return RankAchTpl.all
      .filter(({ rankType }) => !types || types.includes(rankType))
      .map((tpl) => ({ tpl, srvData: this.holdersOf(tpl.id)[0], bit: this.claimed?.has(tpl.id) ?? false }));
  }

  /** The ids of those that can be claimed now. */
  claimable(types?: readonly number[]): number[] {
    if (!this.claimed || !SysRef.funcopenManager.sysAvailable(FunID.RANK)) return [];
    return this.getAllActState(types)
      .filter((one) => isClaimable(one) && isOpen(one.tpl.rankType))
      .map(({ tpl }) => tpl.id);
  }

  // ---- what it shows ----

  openWithType(rankType: number): void {
    this._rankType = rankType;
    this.openMe();
  }

  /**
   * The type is read now because closing resets it to 0. The returned function puts it back before
   * reopening, so the draw lists the same ranking again.
   */
  override wayBack(): () => void {
    const [type, reopen] = [this._rankType, super.wayBack()];
    return () => {
      this._rankType = type;
      reopen();
    };
  }

  override draw(): void {
    this.view.listRwd.array = this.getAllActState([this._rankType || RankID.CP]).sort(claimedLast);
  }

  override afterOpen(): void {
    this.view.listRwd.scrollTo(0);
  }

  override askServer(): void {
    this.reqHolders();
  }

  override afterClose(): void {
    this._rankType = 0;
  }

  showHolders(index: number): void {
    RankDetailTip.getMe().open({ index });
  }

  // ---- what it sends ----

  reqHolders(): void {
    this.sendRpcNotice(RankCmd.REQ_CHARTACH_QUERY, { opttype: RankAchOpt.ECAOT_SIMPLEINFO });
  }

  claim(chartachindex: number): void {
    this.request(RankCmd.REQ_CHARTACH_QUERY, { opttype: RankAchOpt.ECAOT_GETPRIZE, chartachindex });
  }

  claimAll(types: readonly number[]): void {
    // Sends all ids in one request. An empty list is never sent; the player gets a message
    // instead.
    const arrayindex = this.claimable(types);
    if (arrayindex.length) this.request(RankCmd.REQ_CHARTACH_QUERY, { arrayindex });
    else SendMsgTools.msgByID(NOTHING_TO_CLAIM_TEXT);
  }
}

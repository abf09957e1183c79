/*
 * Keeps the server's last sync message in `info` and derives the rest from it: top floor, saved
 * teams, sweeps left and targets are getters, so replacing that one field moves them all together.
 * After a sync the window and its two sub-panels are redrawn, the red dots rechecked and notices
 * sent on. Fights, sweeps and claims go out under one command, told apart by `qtype`; a fight
 * names the result message as its answer, the other two name the sync. Before the first sync the
 * getters fall back to zero or an empty list.
 */
import type { pbFormationTeam, pbTowerEmengFightRet, pbTowerEmengSyncData } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { shilianzhitaUI } from '#ui/shilianzhitaUI';
import { SysRef } from '../../../SysRef.ts';
import { ActivityRankPanel } from '../../activity/rank/ActivityRankPanel.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { RaceMainPanel } from '../../race/RaceMainPanel.ts';
import { RankID } from '../../rank/RankID.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { FunShopManager } from '../../shop/FunShopManager.ts';
import { unlockGoods } from '../../shop/progress.ts';
import { ShopGate, ShopID } from '../../shop/ShopCmd.ts';
import { PracticeTowerCmd } from '../PracticeTowerCmd.ts';
import { TowerBase } from '../TowerBase.ts';
import { TowerDot } from '../TowerDot.ts';
import { isWaiting, type Target, targetsOf } from '../towerRules.ts';
import { EmengTowerChaPanel } from './EmengTowerChaPanel.ts';
import { EmengTowerCmd as Cmd, EmengQuery, GP_SWEEPS } from './EmengTowerCmd.ts';
import { EmengTowerRwdPanel } from './EmengTowerRwdPanel.ts';
import { EmengTowerRwdTpl, EmengTowerTpl } from './EmengTowerTpl.ts';

const Text = { HELP: 1851, NO_SWEEPS: 1894 };
/**
 * Used when the next floor has no row. A row has at least two packs, and a third only if its
 * `fmt3` is filled.
 */
const FEWEST_TEAMS = 2;

/** The nightmare tower, whose floors are fought by two or three teams of its own. The server tells every change unasked. */
export class EmengTowerManager extends TowerBase<shilianzhitaUI> {
  readonly floorPicture = 'bg_emeng.png';
  protected readonly helpText = Text.HELP;
  private info?: pbTowerEmengSyncData;

  constructor() {
    super(shilianzhitaUI, {
      atlas: 'shilianzhita.json',
      funcId: FunID.EMENG_TOWER,
      friends: () => [RaceMainPanel.getMe()],
      single: false,
    });
  }

  override initManager(): void {
    this.listen(Cmd.RET_EMENGTOWER_INFO, this.refreshInfo);
    this.listen(Cmd.RET_EMENGTOWER_CHA, this.handleResult);
    // Whether the function is open can change with the level, and no sync need come with that.
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, () => RDBinder.recheck(this));
    // Given as a function, because no sync has come yet at this point and a plain value would stay
    // at 0.
    unlockGoods(ShopGate.EMENG_TOWER, () => this.topFloor);

    const isOpen = () => this.isKnown && SysRef.funcopenManager.sysAvailable(FunID.EMENG_TOWER);
    const hasReward = () => isOpen() && this.targets.some(isWaiting);
    RDBinder.watch(this, TowerDot.EMENG_TARGETS, hasReward);
    // before his first floor there is nothing to sweep
    const hasSweep = () => isOpen() && this.isSweep && this.topFloor > 0;
    // Covers rewards and sweeps together, while the dot above stands for the rewards alone.
    RDBinder.watch(this, TowerDot.EMENG, () => hasReward() || hasSweep());
    RDBinder.lightAlso(TowerDot.EMENG, TowerDot.HUB);
  }

  // ---- how things stand ----

  protected get isKnown(): boolean {
    return this.info !== undefined;
  }

  /**
   * 0 before the first sync as well as before the first cleared floor; `isKnown` tells the two
   * apart.
   */
  get topFloor(): number {
    return this.info?.indexVal ?? 0;
  }

  get floorCount(): number {
    return EmengTowerTpl.rcdNum;
  }

  get teams(): readonly pbFormationTeam[] {
    return this.info?.teams ?? [];
  }

  /**
   * `saodang` is counted by its length, one entry for each sweep used. With an allowance of 3, two
   * entries leave 1, and four leave 0 instead of -1.
   */
  private get sweepsLeft(): number {
    return Math.max(0, this.getGpV(GP_SWEEPS) - (this.info?.saodang.length ?? 0));
  }

  get isSweep(): boolean {
    return this.sweepsLeft > 0;
  }

  get maySweep(): boolean {
    return this.isSweep;
  }

  /** The saved teams are enough for the next floor. */
  get isAutoFight(): boolean {
    // With floor 7 cleared, the row of floor 8 decides: if it has three packs, two saved teams are
    // not enough.
    const needed = this.getTplByFloor(this.topFloor + 1)?.packs.length ?? FEWEST_TEAMS;
    return !this.maxFloor && this.teams.length >= needed;
  }

  override get goesOn(): boolean {
    return this.isAutoFight;
  }

  get targets(): Target<EmengTowerRwdTpl>[] {
    // The highest logged number counts for all rows up to it: with logs of 1, 2 and 3, rows 1 to 3
    // are claimed. The leading 0 covers an empty log, for which `Math.max` alone would give
    // -Infinity.
    const claimed = Math.max(0, ...(this.info?.prizelogs ?? []));
    const rows = EmengTowerRwdTpl.all;
    return targetsOf(rows, this.topFloor, ({ index }) => index <= claimed);
  }

  protected get field() {
    return SysRef.emengTowerField;
  }

  getTplByFloor(floor: number): EmengTowerTpl | undefined {
    return EmengTowerTpl.peek(floor);
  }

  keeperOf(floor: number): number {
    return this.getTplByFloor(floor)?.model ?? 0;
  }

  isInTeam(onlyId: Id): boolean {
    return this.teams.some(({ infos }) => infos.some(({ cardonlyid }) => cardonlyid === onlyId));
  }

  // ---- what it hears ----

  private refreshInfo(info: pbTowerEmengSyncData): void {
    // Has to be compared before `info` is replaced, since `topFloor` reads from it. A first sync
    // with floor 12 counts as climbed (0 to 12); one with floor 0 doesn't, and only the `isKnown`
    // test then makes the window move to the current floor.
    const hasClimbed = info.indexVal !== this.topFloor;
    // who sweeps a lower floor stays there
    const hasMoved = hasClimbed || !this.isKnown;
    this.info = info;
    for (const panel of [this, EmengTowerChaPanel.getMe(), EmengTowerRwdPanel.getMe()]) panel.redraw();
    if (hasMoved) this.showCurrentFloor();
    RDBinder.recheck(this);
    // Sent at every sync, climbed or not, because the teams can change while the floor stays the
    // same.
    this.sendCall(Cmd.TEAMS_REFRESH);
    // What follows depends on the top floor alone: the shop's goods are unlocked by it, and the
    // hub redraws on `CLIMBED`.
    if (!hasClimbed) return;
    SysRef.shopManager.checkTip();
    this.sendCall(PracticeTowerCmd.CLIMBED);
  }

  private handleResult(result: pbTowerEmengFightRet): void {
    EmengTowerChaPanel.getMe().closeMe();
    this.closeMe();
    this.field.playerRec(result);
  }

  // ---- what it shows ----

  override initPanel(): void {
    super.initPanel();
    const { view } = this;
    view.labTitle.text = '噩梦之塔';
    view.labWhat.text = '今日扫荡';
    // Sweeps can't be bought here: once they are used up, `sweep` only shows a message.
    view.btnBuy.visible = view.labLeftTime.visible = false;
    view.btnShop.on('tap', this, () => FunShopManager.getMe().openByID(ShopID.EMENG_TOWER));
    RDBinder.bindRD(view.imgTipRwd, TowerDot.EMENG_TARGETS);
    RDBinder.bindRD(view.imgTipGoods, SysRef.shopManager.getShopRD(ShopID.EMENG_TOWER));
  }

  override draw(): void {
    super.draw();
    this.view.labRestCnt.text = `${this.sweepsLeft}/${this.getGpV(GP_SWEEPS)}`;
  }

  override afterOpen(): void {
    super.afterOpen();
    this.field.open2Combat = true;
  }

  /**
   * Without `fight` the floor is only shown. A floor that has no row opens nothing.
   */
  inspect(floor: number, fight = false): void {
    const row = this.getTplByFloor(floor);
    if (row) EmengTowerChaPanel.getMe().openPanel(row, fight);
  }

  challenge(floor: number): void {
    this.inspect(floor, true);
  }

  protected openRank(): void {
    ActivityRankPanel.getMe().openByType(RankID.EMENG_TOWER, this.topFloor);
  }

  protected openTargets(): void {
    EmengTowerRwdPanel.getMe().openMe();
  }

  protected goBack(): void {
    RaceMainPanel.getMe().openMe();
  }

  // ---- what it sends ----

  reqChaNextStage(): void {
    if (!this.maxFloor) this.request(Cmd.REQ_EMENGTOWER_FIGHT, { qtype: EmengQuery.FIGHT }, Cmd.RET_EMENGTOWER_CHA);
  }

  /**
   * Sweeps the very floor that was tapped.
   */
  sweep(floor: number): void {
    if (this.isSweep) this.send(EmengQuery.SWEEP, [floor]);
    else SendMsgTools.msgByID(Text.NO_SWEEPS);
  }

  /**
   * Claims everything that is reached and unclaimed in one request, and sends nothing if there is
   * no such target. The rows become claimed only when the next sync brings the new log.
   */
  reqAllRwd(): void {
    const waiting = this.targets.filter(isWaiting).map(({ tpl }) => tpl.index);
    if (waiting.length) this.send(EmengQuery.CLAIM, waiting);
  }

  private send(qtype: number, parm1: number[]): void {
    this.request(Cmd.REQ_EMENGTOWER_FIGHT, { qtype, parm1 }, Cmd.RET_EMENGTOWER_INFO);
  }
}

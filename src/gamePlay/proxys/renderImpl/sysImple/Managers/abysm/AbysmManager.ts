/*
 * Keeps the last state that the server sent and answers for it: the corridor's windows ask here
 * what is cleared and what may be fought, and send their fights through `fight`. A message
 * replaces `sync` as a whole, brings the shown floor back into range and redraws. What is shown is
 * worked out anew from `sync` and the floor at each drawing. The player's figure is made in
 * `preOpen` and disposed of in `afterClose`.
 */
import type { Sprite } from '#engine';
import type { pbAbyssCorridorSync, stAbyssLevelInfo } from '#game/kyr/netconnection/command';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import type { PlayerUIRole } from '#gamePlay/proxys/avatarImpl/role/PlayerUIRole';
import { shenyuanhuilangUI } from '#ui/shenyuanhuilangUI';
import { SysRef } from '../../SysRef.ts';
import { CombatCmd } from '../combat/CombatCmd.ts';
import { FeatureTool } from '../feature/FeatureTool.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { AbysmBossPanel } from './AbysmBossPanel.ts';
import { AbysmCmd, DO_FIGHT } from './AbysmCmd.ts';
import { AbysmMonPanel } from './AbysmMonPanel.ts';
import { AbysmRwdPanel } from './AbysmRwdPanel.ts';
import { AbysmStagePanel } from './AbysmStagePanel.ts';
import { AbysmTpl } from './AbysmTpl.ts';
import { FLOORS, isBoss, isReached, letsIn, lineUpFor, mayFight, Path } from './abysmRules.ts';
import { showBoss } from './stageViews.ts';

const HELP = 2077;
/** How far below the middle of its place the player's figure stands, and how large it is. */
const Figure = { BELOW: 20, SCALE: 0.62 };

/** Those that show the stages of this season. */
const windows = () => [AbysmMonPanel.getMe(), AbysmBossPanel.getMe(), AbysmStagePanel.getMe()];

/** The abyss corridor: floors with two paths to a boss, which begin anew each month. The server tells all of it unasked. */
export class AbysmManager extends ManagerBase<shenyuanhuilangUI> {
  /**
   * Stands until the first message: difficulty 0 is read as 1, and the floor is held at 1.
   */
  private sync: pbAbyssCorridorSync = {
    difficulty: 0,
    endtime: 0,
    clearstage: [],
    levelinfo: [],
    lastfightlevel: 0,
    maxfightlevel: 0,
  };
  private floor = 1;
  /**
   * Held from `preOpen` to `afterClose`; `drawPaths` does without it otherwise.
   */
  private figure?: PlayerUIRole;

  constructor() {
    super(shenyuanhuilangUI, { atlas: 'shengyuanhuilang.json', funcId: FunID.ABYSM });
  }

  override initManager(): void {
    SysRef.trainingManager.registerSysMan(FunID.ABYSM, this, genType(FunID.ABYSM, 0, 0));
    this.listen(AbysmCmd.MSG_DATA, this.updateInfo);
  }

  private updateInfo(sync: pbAbyssCorridorSync): void {
    // the stages that they show are those of the season that is over
    if (sync.endtime !== this.sync.endtime)
      for (const panel of windows()) panel.closeWithAbove('新的一期深渊回廊开始了');
    // Replaced after the comparison above, which needs the old end time. The first message differs
    // from the initial 0 as well, unless it has no end time either.
    this.sync = sync;
    // Looks idle, but runs the setter: it fits the floor to the new `maxfightlevel` and redraws.
    // If floor 7 was shown and the new season allows 1, floor 1 is shown.
    this.lev = this.floor;
  }

  // ---- how things stand ----

  get dif(): number {
    return this.sync.difficulty || 1;
  }

  /** The floor that is shown. */
  get lev(): number {
    return this.floor;
  }
  /**
   * The lower bound is applied last, so a `maxfightlevel` of 0 still gives floor 1. With a maximum
   * of 4, asking for 6 gives 4. Callers needn't check the range, but each assignment costs a
   * redraw.
   */
  set lev(floor: number) {
    this.floor = Math.max(1, Math.min(floor, this.sync.maxfightlevel));
    this.redraw();
  }

  /** Those of the player's difficulty, by their ids. */
  get stages(): readonly AbysmTpl[] {
    // In the order of ids, on which `boss`, the paths and the reward list rely. `toSorted` makes a
    // new array and leaves the one from the table alone.
    return AbysmTpl.where({ dif: this.dif }).toSorted((a, b) => a.id - b.id);
  }

  private infoOf(floor: number): stAbyssLevelInfo | undefined {
    return this.sync.levelinfo.find(({ level }) => level === floor);
  }

  isClear({ id }: AbysmTpl): boolean {
    return this.sync.clearstage.includes(id);
  }

  /** Whether the stage is open, and its line-up may go there. */
  canFight(stage: AbysmTpl): boolean {
    // The line-up depends on the stage: each path and the boss have their own. An empty one isn't
    // let in, nor one with a hero of the banned job; a path's stage that is cleared is closed too,
    // while a boss stays open.
    const heroes = SysRef.cardFormatManager.getCardsByFmt(lineUpFor(stage));
    return (
      mayFight(stage, this.sync.clearstage) &&
      letsIn(
        stage,
        heroes.map(({ Job }) => Job),
      )
    );
  }

  private get boss(): AbysmTpl | undefined {
    // If a floor had several such stages, the one with the highest id would count.
    return this.stages.findLast((stage) => stage.floor === this.lev && isBoss(stage));
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.abysmField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    SysRef.trainingManager.leadBack(view.btnClose);
    view.btnDoor.on('tap', this, this.openStagePanel);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(HELP));
    view.btnRwd.on('tap', this, () => AbysmRwdPanel.getMe().openMe());
    view.btnShop.on('tap', this, this.openShop);
    view.btnZhanling.on('tap', this, () => SysRef.abysmReward.openMe());
    view.imgBoss.on('tap', this, this.openBossPanel);
    view.imgLeft.on('tap', this, () => this.lev--);
    // Both lead one floor up; the setter stops at the highest floor allowed.
    for (const forward of [view.imgRight, view.imgNext]) forward.on('tap', this, () => this.lev++);
    RDBinder.bindRD(view.imgTip, genType(FunID.ABYSM, 0, 1));
  }

  private openShop(): void {
    SysRef.shopManager.openByShopID(ShopID.ABYSM);
  }

  override openSource(itemId: number): boolean {
    // The answer tells whether the corridor's shop sells the item; the shop is opened only then.
    const isSold = SysRef.shopManager.sells(ShopID.ABYSM, itemId);
    if (isSold) this.openShop();
    return isSold;
  }

  override preOpen(): void {
    // Opens on the floor of the last fight; 0, for none yet, becomes 1 in the setter.
    this.lev = this.sync.lastfightlevel;
    this.figure = FeatureTool.getMyUIModel(true, false, true);
    this.figure.scale = Figure.SCALE;
  }

  override draw(): void {
    const { view, lev, boss, sync } = this;
    // The server may have no entry for a floor; it is then drawn without stars or buffs, and with
    // the figure at the start.
    const { bossstar = 0, monsterbuff = [], lastfightstage = 0 } = this.infoOf(lev) ?? {};
    view.labFloor.text = `${lev}/${FLOORS}`;
    view.labDif.text = `lv${this.dif}`;
    view.imgLeft.disabled = lev <= 1;
    view.imgRight.disabled = lev >= sync.maxfightlevel;
    // Needs the boss of this floor beaten and an entry for the next floor from the server.
    view.imgNext.visible = Boolean(boss && this.isClear(boss) && this.infoOf(lev + 1));
    view.listStar.Star = bossstar;
    view.imgStar.visible = bossstar > 0;
    // Here `val1` is the status and `val2` its level, unlike the buffs in the boss's window, where
    // `val1` is the key.
    view.listBuff.array = monsterbuff.map(({ val1, val2 }) => ({ id: val1, level: val2 }));
    if (boss) showBoss(view.boxBoss, boss);
    this.drawPaths(lastfightstage);
    this.drawSeason();
  }

  private drawSeason(): void {
    const [{ boxSeason, labLev }, { endtime }] = [this.view, this.sync];
    boxSeason.visible = endtime > 0;
    // Without an end time a countdown that still runs has to be stopped, or it would go on writing
    // into the label.
    if (endtime) TimerServer.countDown(endtime, this, labLev, null, '[day]天[hh]:[mm]:[ss]');
    else TimerServer.stopDown(this);
  }

  /** The player's figure stands on the stage that he has last cleared on this floor, or at the start. */
  private drawPaths(standsOn: number): void {
    const { view, figure } = this;
    let place: Sprite = view.imgStart;
    for (const [list, path] of [
      [view.listLeft, Path.LEFT],
      [view.listRight, Path.RIGHT],
    ] as const) {
      // Turned round, so the stage with the highest id comes first in the list.
      const stages = this.stages.filter(({ floor, type }) => floor === this.lev && type === path).reverse();
      list.array = stages.map((tpl) => ({ tpl, clear: this.isClear(tpl), cur: isReached(tpl, this.sync.clearstage) }));
      // Looked up in the reversed `stages`, as the cells have that order. The path that lacks the
      // stage gives no cell, and `place` keeps what it had: the start, or the cell found on the
      // other path.
      place = list.getCell(stages.findIndex(({ id }) => id === standsOn)) ?? place;
    }
    if (figure) place.addChild(figure).pos(place.width / 2, place.height / 2 + Figure.BELOW);
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
    this.figure?.dispose();
    this.figure = undefined;
  }

  closeWindows(): void {
    for (const panel of windows()) panel.closeMe();
  }

  private openBossPanel(): void {
    // Without a boss in the table or an entry from the server, the tap does nothing.
    const [boss, info] = [this.boss, this.infoOf(this.lev)];
    if (boss && info) AbysmBossPanel.getMe().showMe(boss, info);
  }

  private openStagePanel(): void {
    const ordinary = this.stages.filter((stage) => !isBoss(stage));
    // Several stages share a floor; the set leaves each floor once, and the sort puts them in
    // ascending order.
    const floors = [...new Set(this.stages.map(({ floor }) => floor))].sort((a, b) => a - b);
    AbysmStagePanel.getMe().showMe(
      floors.map((floor) => {
        // Bosses are left out of `total` and `clear`; what was won against them is told by
        // `bossstar`.
        const stages = ordinary.filter((stage) => stage.floor === floor);
        return {
          floor,
          total: stages.length,
          clear: stages.filter(this.isClear, this).length,
          canCha: floor <= this.sync.maxfightlevel,
          bossstar: this.infoOf(floor)?.bossstar ?? 0,
        };
      }),
    );
  }

  // ---- what it sends ----

  fight({ id: stageid }: AbysmTpl, bossdifficulty = 0, buffindex: number[] = []): void {
    // A stage on a path is sent with the defaults, difficulty 0 and no buffs; the boss's window
    // gives both.
    this.request(AbysmCmd.REQ_OPER, { operate: DO_FIGHT, stageid, bossdifficulty, buffindex }, CombatCmd.INFO_COMBAT);
  }
}

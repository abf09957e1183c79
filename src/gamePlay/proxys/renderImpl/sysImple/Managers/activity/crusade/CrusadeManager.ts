/*
 * Runs one crusade: it keeps the bosses and top players that the server reports, shows the
 * selected boss beside tickets and prizes, and sends the fights. The id picks a set of message
 * numbers, so each instance listens to its own answers. Boss and main answers fill `bosses` and
 * `tops` and redraw the page, while fights go on to `SysRef.crusadeField` and records to the
 * report panel. A boss's type is its tab's index plus one, and serves as key in the map, the table
 * and the requests alike.
 */
import type { pbTaofaBossDetail, stHumanRankInfo, stThreeVal } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { huodongzi10UI } from '#ui/huodongzi10UI';
import { SysRef } from '../../../SysRef.ts';
import { FmtType } from '../../card/format/FmtType.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { previewMonsters } from '../../Others/previewMonsters.ts';
import { ShownFigure } from '../../Others/ShownFigure.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { tellTooFew } from '../../shop/money.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { AdventureTaskManager, hasTaskToClaim } from '../adventure/AdventureTaskManager.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { BERSERK_MOST, ticketsFor } from '../berserk.ts';
import { NewSerBattleRwd } from '../newSer/NewSerBattleRwd.ts';
import type { Threshold } from '../newSer/thresholds.ts';
import { isWaiting, thresholdsOf } from '../newSer/thresholds.ts';
import { ActivityRankPanel } from '../rank/ActivityRankPanel.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import type { CrusadeId } from './CrusadeCmd.ts';
import { CRUSADE_COMMANDS, CrusadeCmd, CrusadeCode, CrusadeRows } from './CrusadeCmd.ts';
import { CrusadeReportPanel } from './CrusadeReportPanel.ts';
import { bossAmong, CrusadeRwdTpl, CrusadeTpl, prizesIn } from './CrusadeTpl.ts';

const Text = { RULES: 1599, DAMAGE: 1604 } as const;
const TOP_PLACES = [1, 2, 3];

/** Two bosses that all players wear down together, with prizes for each one's share. There are two such events, fully apart. */
export class CrusadeManager extends ActivityImpl<huodongzi10UI> {
  readonly commands: (typeof CRUSADE_COMMANDS)[CrusadeId];
  /** By their types: `val1` is the level, `val2` the damage taken. */
  private readonly bosses = new Map<number, stThreeVal>();
  /** Unknown until they have come. */
  private tops?: readonly stHumanRankInfo[];
  private figure?: ShownFigure;

  constructor(id: CrusadeId, frame?: ActFrameManager) {
    super(huodongzi10UI, id, frame);
    this.commands = CRUSADE_COMMANDS[id];
  }

  override initManager(): void {
    const { request, boss, main, fight, records } = this.commands;
    this.listen(boss, this.takeBosses);
    this.listen(main, ({ bossinfo, tops }) => {
      this.tops = tops;
      // The main answer may lack the bosses. The empty list then changes none of them, but still
      // brings the redraw that the new `tops` need.
      this.takeBosses(bossinfo ?? { infos: [] });
    });
    this.listen(fight, (answer) => SysRef.crusadeField.play(this, answer));
    this.listen(records, (answer) => CrusadeReportPanel.getMe().takeRecords(this, answer.records));
    this.listen(ItemCmd.UPDATE_WEALTH, this.redraw);
    // Both codes matter only while the page is open: a missing ticket leads to the packs, and
    // `FINISHED` asks for the boss's present state.
    this.onResult(request, CrusadeCode.NO_TICKET, () => this.isOpen && this.showGifts());
    this.onResult(request, CrusadeCode.FINISHED, () => this.isOpen && this.askBoss());
  }

  // ---- how things stand ----

  private takeBosses({ infos }: pbTaofaBossDetail): void {
    // Entries are merged by type, so an answer about one boss leaves the other as it was.
    for (const info of infos) this.bosses.set(info.val3, info);
    this.redraw();
  }

  private get row(): ActivityDetailTpl | undefined {
    return this.rowsOf(CrusadeRows.CRUSADE)[0];
  }

  protected override get giftPacks(): readonly number[] {
    return this.row?.rmbGift ?? [];
  }

  get selectType(): number {
    return this.view.tabSASys.selectedIndex + 1;
  }

  getLevel(type: number): number {
    // A boss that is unknown or has level 0 counts as level 1.
    return Math.max(1, this.bosses.get(type)?.val1 ?? 0);
  }

  getBossTpl(type: number, level = this.getLevel(type)): CrusadeTpl | undefined {
    return bossAmong(CrusadeTpl.peek(this.actType) ?? [], type, level);
  }

  get crazyMaxCnt(): number {
    return this.getGpV(BERSERK_MOST);
  }

  private get tickets(): number {
    return this.row ? CoinType.getCoinNum(this.row.key3) : 0;
  }

  /** His damage in this period. The record has it too, and is never one of an earlier period. */
  private get myVal(): number {
    return Number(this.info.value2);
  }

  private get prizeRows(): CrusadeRwdTpl[] {
    return prizesIn(CrusadeRwdTpl.peek(this.actType) ?? [], this.seqID);
  }

  private get thresholds(): Threshold[] {
    // Places count from 1 and `oneVal` from 0: place 1 looks at `oneVal[0]`. Either mark is enough
    // to count as claimed.
    const isClaimed = (place: number) => Boolean(this.info.oneVal[place - 1]) || this.isAwarded(place);
    return thresholdsOf(this.prizeRows, this.myVal, isClaimed);
  }

  override checkTip(): boolean {
    return hasTaskToClaim(this) || this.thresholds.some(isWaiting);
  }

  override infoUpdate(): void {
    if (!this.isOpen) return;
    // The prize window is handed its values when it opens, so it is opened again to take the new
    // record, and only if it is showing this event.
    if (NewSerBattleRwd.getMe().isFor(this.actType)) this.showPrizes();
    AdventureTaskManager.getMe().follow(this);
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    // While a battle is still on, the page stays shut and its frame, if it has one, closes too.
    const isFighting = SysRef.crusadeField.openByCombating();
    if (isFighting) this.Master?.closeMe();
    return !isFighting;
  }

  override initPanel(): void {
    const { view } = this;
    // Two text numbers joined by `_`: `10_11` would label the first tab with text 10 and the
    // second with text 11.
    const [alone = 0, together = 0] = splitAsInt(this.actControlTpl.orther, '_');
    this.figure = new ShownFigure(view.boxModel);
    view.item0.label = StrTools.toStr(alone);
    view.item1.label = StrTools.toStr(together);
    view.tabSASys.selectedIndex = 0;
    view.tabSASys.on('change', this, () => {
      // The other players wear the boss down meanwhile, so its state is asked for again. The
      // redraw shows what is already known without waiting for the answer.
      this.askBoss();
      this.redraw();
    });
    view.checkCrazy.on('change', this, this.redraw);
    view.btnBattle.on('tap', this, this.challenge);
    view.boxRwd.on('tap', this, this.showPrizes);
    view.btnGift.on('tap', this, this.showGifts);
    view.btnDetail.on('tap', this, this.showRanking);
    view.btnTask.on('tap', this, () => AdventureTaskManager.getMe().showFor(this));
    view.btnReport.on('tap', this, () => CrusadeReportPanel.getMe().open(this.selectType, this));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.RULES));
    view.btnFormat.on('tap', this, () => {
      const boss = this.getBossTpl(this.selectType);
      if (boss) previewMonsters(boss.insId);
    });
  }

  override renderPanel(): void {
    const { view, tickets, tops } = this;
    view.listRwd.array = this.row?.rwd ?? [];
    // There are three rows whatever has come. With one entry in `tops`, places 2 and 3 have no
    // name; `isUnknown` tells that from a list that has not arrived.
    view.listDmg.array = TOP_PLACES.map((rank, i) => {
      const { szName, guid: ownerId, dwValue: damage } = tops?.[i] ?? {};
      return { rank, isUnknown: !tops, szName, ownerId, damage };
    });
    view.imgTaskTip.visible = hasTaskToClaim(this);
    this.showFree(view.btnGift);
    view.boxCost.Icon.coinType = this.row?.key3 ?? 0;
    // With a limit of 5, a berserk fight costs 3 of 3 tickets but 5 of 8. With none left the cost
    // still reads 1.
    view.boxCost.setCost(tickets, ticketsFor(view.checkCrazy.selected, tickets, this.crazyMaxCnt));
    this.renderBoss();
    this.renderNextPrize();
  }

  private renderBoss(): void {
    const { view, selectType } = this;
    const state = this.bosses.get(selectType);
    // The state is checked first, because `getBossTpl` falls back to level 1 and would show a boss
    // that may be long past. Until it has come, the name is empty and the battle button disabled.
    const boss = state && this.getBossTpl(selectType);
    // The share of health that is left, never below 0: 250 taken from 1000 gives 0.75, shown as
    // 75%.
    const left = boss ? Math.max(0, boss.maxHp - Number(state.val2)) / boss.maxHp : 0;
    this.figure!.show(boss?.model);
    view.labName.text = boss?.name ?? '';
    view.proHp.value = left;
    view.labRatio.text = boss ? `${Math.round(left * 100)}%` : '';
    view.btnBattle.disabled = !boss;
  }

  private renderNextPrize(): void {
    const { view, thresholds, myVal } = this;
    // The first unclaimed prize, whether reached or not. Once all are claimed, the last one stays
    // on show.
    const next = thresholds.find(({ hasGet }) => !hasGet) ?? thresholds.at(-1);
    view.boxRwd.visible = next !== undefined;
    if (!next) return;
    view.boxItem.dataSource = next.tpl.rwd[0];
    const [done, goal] = StrTools.inOneUnit(myVal, next.tpl.dmg);
    view.labAccum.text = `${done}/`;
    view.labNum.text = goal;
    // Damage can pass the goal, as 1500 of 1000 does, and the bar stops at 1.
    view.hSilder.value = Math.min(1, myVal / next.tpl.dmg);
    view.imgRwdTip.visible = isWaiting(next);
    view.imgMax.visible = next.canGet;
    view.imgAct.visible = next.hasGet;
  }

  override afterClose(): void {
    this.figure?.show();
    // Levels and damage go stale while the page is shut, so the next opening shows no boss until
    // an answer has come.
    this.bosses.clear();
  }

  private showPrizes(): void {
    const { awardedBit, oneVal } = this.info;
    NewSerBattleRwd.getMe().open(this.prizeRows, awardedBit, this.myVal, this.actType, oneVal, Text.DAMAGE);
  }

  private showGifts(): void {
    if (this.row) ActGiftManager.getMe().open(this.row.rmbGift, this.row.key2, 'tx_qmlb.png');
  }

  private showRanking(): void {
    const prizes = this.rowsOf(CrusadeRows.RANK);
    if (prizes[0]) ActivityRankPanel.getMe().openByType(prizes[0].rankType, this.myVal, '', true, false, prizes);
    // Asked even if the table has no rows for the ranking; the answer renews the top places.
    this.askServer();
  }

  // ---- what it sends ----

  override askServer(): void {
    this.sendRpcNotice(this.commands.request, { etVal: CrusadeCmd.OPT_ET_MAIN });
  }

  private askBoss(): void {
    this.sendRpcNotice(this.commands.request, { etVal: CrusadeCmd.OPT_ET_BOSS, parm1: this.selectType });
  }

  /**
   * If the boss falls while the line-up is made, the player is told so, and his next try is at the one that came after it.
   */
  private challenge(): void {
    if (!this.tickets) {
      tellTooFew(this.row?.key3 ?? 0);
      return;
    }
    const { selectType: parm1, commands } = this;
    const isCrazy = this.view.checkCrazy.selected;
    const level = this.getLevel(parm1);
    const fight = () => {
      // Read when the line-up is saved, so a newer level that has arrived meanwhile is used. The
      // level from the tap stands in if `afterClose` has emptied the map by then.
      const parm2 = this.bosses.get(parm1)?.val1 || level;
      // A plain fight sends 0, although its cost is shown as 1. A berserk one sends its number of
      // tickets, counted from those owned at this moment.
      const parm3 = isCrazy ? ticketsFor(true, this.tickets, this.crazyMaxCnt) : 0;
      this.request(commands.request, { etVal: CrusadeCmd.OPT_ET_FIGHT, parm1, parm2, parm3 }, commands.fight);
    };
    SysRef.cardFormatManager.openID(FmtType.HUNT_ATK, { isChlg: true, reqSaveCallBack: fight });
  }
}

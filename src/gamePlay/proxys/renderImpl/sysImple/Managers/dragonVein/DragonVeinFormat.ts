/*
 * Lines up an attack on one mine and sends it. `openFormat` hands the copied heroes to the base
 * editor together with two callbacks: `admits` decides on each hero, `attack` takes the finished
 * team. Heroes who assist are marked on the cards themselves, which belong to the manager and
 * outlive the editor, so the marks are reset at each opening. The chosen buffs wait in
 * `DragonVeinBuffSelectPanel` until `attack` reads them.
 */
import { LoginInfo } from '#game/kyr/login/LoginInfo';
import type { stDragonVeinBuff } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { SysRef } from '../../SysRef.ts';
import type { Card } from '../card/cardBase/Card.ts';
import type { Duty } from '../card/format/admission.ts';
import { DutyFormat } from '../card/format/DutyFormat.ts';
import { type EditedTeam, slotsOf, toFullData } from '../card/format/teams.ts';
import { genCard } from '../card/shownHeroes.ts';
import { DragonVeinBuffPanel } from './buff/DragonVeinBuffPanel.ts';
import { DragonVeinBuffSelectPanel } from './buff/DragonVeinBuffSelectPanel.ts';
import { DragonVeinBuffType, DragonVeinCmd } from './DragonVeinCmd.ts';
import { DragonVeinData } from './DragonVeinData.ts';
import { type Mine, rowOf } from './mineView.ts';
import type { DragonVeinTpl } from './tpl/DragonVeinTpl.ts';

const Text = { ASSISTS: 1810, NOBODY: 1821 };

/** The editor in which an attack on a mine is lined up, out of the copied heroes. Saving sends it. */
export class DragonVeinFormat extends DutyFormat {
  private mine!: Mine;
  private row?: DragonVeinTpl;

  openFormat(mine: Mine): void {
    this.mine = mine;
    // Set before `openFor`, because `beforeOpen` and `afterOpen` depend on the row.
    this.row = rowOf(mine);
    if (!this.row) return;
    this.openFor({
      cards: SysRef.dragonVeinManager.cards,
      isChlg: true,
      teamMax: [this.row.occupyHeroNum],
      addFunc: (card) => this.admits(card),
      // `teamMax` has one entry, so one team is taken.
      reqSaveFunc: ([team]) => this.attack(team!),
    });
  }

  override beforeOpen(): boolean {
    return this.row !== undefined && super.beforeOpen();
  }

  override initPanel(): void {
    super.initPanel();
    const { boxDragonVeinBuff, boxDragonVeinCond, btnDragonVeinBuff } = this.view;
    boxDragonVeinBuff.visible = boxDragonVeinCond.visible = true;
    btnDragonVeinBuff.on('tap', this, () => DragonVeinBuffPanel.getMe().openPanelByType(DragonVeinBuffType.ASSIST));
  }

  override afterOpen(): void {
    super.afterOpen();
    const { view } = this;
    const { condHeros, occupyHeroNum, heroAction } = this.row!;
    const kinds = BaseStarTpl.all;
    view.boxRanks.visible = false;
    view.labHeroNum.text = `X${occupyHeroNum}`;
    view.labHeroAction.text = `X${heroAction}`;
    // Each sign gives the first hero kind that bears it; a sign without a kind is left out.
    view.listDragonVeinCard.array = condHeros
      .flatMap((sign) => kinds.find((kind) => kind.sign === sign) ?? [])
      .map(({ id }) => genCard(id));
    // With nobody assisting, this also takes back marks left on the cards by an earlier attack.
    this.refreshDragonVeinBuff([], []);
    DragonVeinBuffSelectPanel.getMe().clearBuff();
  }

  override afterClose(): void {
    super.afterClose();
    DragonVeinBuffSelectPanel.getMe().clearBuff();
  }

  /** The mine's buffs, and the heroes that bring them by assisting. */
  refreshDragonVeinBuff(buffs: readonly stDragonVeinBuff[], assisting: readonly Id[]): void {
    this.view.listDragonVeinBuff.array = buffs;
    // Sets and clears alike: for `[7]`, hero 7 is marked and hero 8 loses his mark. Cards without
    // `draVein` are passed over.
    for (const { draVein, OnlyID } of this.candidates) if (draVein) draVein.assist = assisting.includes(OnlyID);
    this.view.listCard.refresh();
  }

  // ---- who may attack ----

  protected serviceOf({ draVein }: Card) {
    return draVein;
  }

  protected override get actionsNeeded(): number {
    // Goes by the mine last shown in detail, and by the base class if there is none.
    return DragonVeinData.getMineTpl()?.heroAction ?? super.actionsNeeded;
  }

  override dutyOf(card: Card): Duty | undefined {
    const duty = super.dutyOf(card);
    // A hero who is busy by the base rules keeps that state even if he is marked as assisting.
    // Otherwise the mark makes him busy here, but a card without a duty stays without one.
    if (duty?.isBusy) return { ...duty, state: 'ing_zhushou.png' };
    return duty && card.draVein?.assist ? { ...duty, isBusy: true, state: 'ing_gongmin.png' } : duty;
  }

  override admits(card: Card): boolean {
    // Assisting and fighting exclude each other, so the hero is turned away before the base rules
    // are asked.
    if (!card.draVein?.assist) return super.admits(card);
    SendMsgTools.msgByID(Text.ASSISTS);
    return false;
  }

  private attack(team: EditedTeam): void {
    // An empty team sends nothing and leaves the editor as it is.
    if (!slotsOf(team).length) {
      SendMsgTools.msgByID(Text.NOBODY);
      return;
    }
    const { id, robot } = this.row!;
    // In a mine without a guard, the id of its robot is sent as the opponent.
    const attack = {
      onlyId: LoginInfo.loginOnlyID,
      mineId: id,
      guardOnlyId: this.mine.guard?.guardinfo?.onlyId ?? robot,
      additions: DragonVeinBuffSelectPanel.getMe().buffIdArr,
      emenyTeams: toFullData(team),
    };
    // Stored before the request, as the battle's outcome names the mine when the answer is there.
    SysRef.dragonVeinField.mine = this.row;
    const { RET_COMPETE, REQ_DRAGON_VEIN } = DragonVeinCmd;
    // Either the fight's report or a result code can answer; `closeUpon` is given the report
    // alone.
    this.request(DragonVeinCmd.REQ_COMPETE, attack, [RET_COMPETE, REQ_DRAGON_VEIN], this.closeUpon(RET_COMPETE));
  }
}

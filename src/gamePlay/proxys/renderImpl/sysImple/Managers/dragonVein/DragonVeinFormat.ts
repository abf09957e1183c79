import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { BaseStarTpl } from '#game/resource/pattern/BaseStarTpl';
import { SysRef } from '../../SysRef.ts';
import { CardTool } from '../card/CardTool.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { dutyOf } from '../card/format/admission.ts';
import { CardFormatManager } from '../card/format/CardFormatManager.ts';
import { FmtType } from '../card/format/FmtType.ts';
import { byJob } from '../card/format/formatRules.ts';
import { type EditedTeam, slotsOf, toFullData } from '../card/format/teams.ts';
import { DragonVeinBuffPanel } from './buff/DragonVeinBuffPanel.ts';
import { DragonVeinBuffSelectPanel } from './buff/DragonVeinBuffSelectPanel.ts';
import { DragonVeinBuffType, DragonVeinCmd } from './DragonVeinCmd.ts';
import { type Mine, rowOf } from './mineView.ts';
import type { DragonVeinTpl } from './tpl/DragonVeinTpl.ts';

const Text = { ASSISTS: 1810, LOCKED: 1819, FULL: 1820, NOBODY: 1821 };

const isLocked = ({ draVein }: Card) => Number(draVein?.lock ?? false);
const byRank = (a: Card, b: Card) =>
  isLocked(a) - isLocked(b) || b.Star - a.Star || b.Level - a.Level || b.Sign - a.Sign;

/** The editor in which an attack on a mine is lined up, out of the copied heroes. Saving sends it. */
export class DragonVeinFormat extends CardFormatManager {
  protected override _spePreFmt = [FmtType.NONE];
  private mine!: Mine;
  private row?: DragonVeinTpl;

  openFormat(mine: Mine): void {
    this.mine = mine;
    this.row = rowOf(mine);
    if (!this.row) return;
    this.openID(FmtType.NONE, {
      cards: SysRef.dragonVeinManager.cards,
      teamMax: [this.row.occupyHeroNum],
      addFunc: (card) => this.admits(card),
      reqSaveFunc: ([team]) => this.attack(team!),
    });
  }

  override beforeOpen(): boolean {
    return this.row !== undefined;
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
    view.listDragonVeinCard.array = condHeros
      .flatMap((sign) => kinds.find((kind) => kind.sign === sign) ?? [])
      .map(({ id }) => CardTool.genCard(id));
    this.refreshDragonVeinBuff([], []);
    DragonVeinBuffSelectPanel.getMe().clearBuff();
  }

  override afterClose(): void {
    super.afterClose();
    DragonVeinBuffSelectPanel.getMe().clearBuff();
  }

  protected override renderBag(): void {
    super.renderBag();
    this.view.listCard.array = [...this.shownCandidates].sort(byRank);
  }

  /** The strongest who are free and have the points. No guard is forced in. */
  override getCandiArr(): Card[] {
    const picks: Card[] = [];
    for (const card of [...this.shownCandidates].sort((a, b) => b.Cp - a.Cp)) {
      const duty = dutyOf(card);
      const isFree = duty && !duty.isBusy && !duty.isSpent && !this.saveSign.has(card.Sign);
      if (isFree && picks.length < this.teamMax && picks.every(({ Sign }) => Sign !== card.Sign)) picks.push(card);
    }
    return picks.sort(byJob);
  }

  private admits({ draVein }: Card): boolean {
    const refusal =
      (draVein?.lock && Text.LOCKED) ||
      (draVein?.assist && Text.ASSISTS) ||
      (this.teamCnt >= this.teamMax && Text.FULL);
    if (refusal) SendMsgTools.msgByID(refusal);
    return !refusal;
  }

  private attack(team: EditedTeam): void {
    if (!slotsOf(team).length) {
      SendMsgTools.msgByID(Text.NOBODY);
      return;
    }
    const { id, robot } = this.row!;
    const attack = {
      onlyId: LoginInfo.loginOnlyID,
      mineId: id,
      guardOnlyId: this.mine.guard?.guardinfo?.onlyId ?? robot,
      additions: DragonVeinBuffSelectPanel.getMe().buffIdArr,
      emenyTeams: toFullData(team),
    };
    this.request(DragonVeinCmd.REQ_COMPETE, attack, [DragonVeinCmd.RET_COMPETE, DragonVeinCmd.REQ_DRAGON_VEIN]);
    this.closeMe();
  }
}

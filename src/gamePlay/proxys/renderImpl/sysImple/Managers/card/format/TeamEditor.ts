import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { yingxiongbuzhenUI } from '#ui/yingxiongbuzhenUI';
import { SysRef } from '../../../SysRef.ts';
import { bagCards, getCard } from '../bagQueries.ts';
import type { Card } from '../cardBase/Card.ts';
import { type Duty, isDead, Refusal } from './admission.ts';
import { EditCopy } from './EditCopy.ts';
import { FmtType } from './FmtType.ts';
import type { FormatOptions } from './FormatOptions.ts';
import { FormatQueries } from './FormatQueries.ts';
import { pickTeam, RELIC_SLOTS, relicSlotsAt, seat } from './formatRules.ts';
import { bestRelics } from './relics.ts';
import { bestTactic, DEFAULT_TACTIC } from './tactical/tacticRules.ts';
import type { TacticalTpl } from './tactical/tpl/TacticalTpl.ts';
import { type EditedTeam, NO_TEAM, type StoredTeam, slotsOf } from './teams.ts';

const ANY_CELL = -1;
const USUAL_TEAMS = 3;

/** The moves that a player can make with a line-up. `CardFormatManager` shows them, and saves what comes of them. */
export abstract class TeamEditor extends FormatQueries<yingxiongbuzhenUI> {
  args: FormatOptions = {};
  protected _fmtType: number = FmtType.NONE;
  protected copy = new EditCopy([], () => undefined);
  /** The opener's heroes by their ids, if it has brought its own. */
  private offered?: ReadonlyMap<Id, Card>;

  constructor() {
    super(yingxiongbuzhenUI, { atlas: 'zhandou.json', free: true, single: false });
  }

  override beforeOpen(): boolean {
    return !this.isBeingSaved;
  }

  /** Those on the bench, as its filters leave them. */
  protected abstract get shownCandidates(): readonly Card[];
  /** Draws a cell of the selected team, or for -1 all of them, and whatever follows from who stands there. */
  abstract refreshBox(cell?: number, withEffect?: boolean): void;
  /** Draws the tactic. */
  protected abstract refreshPointPut(): void;
  protected abstract refreshRelic(): void;
  abstract renderPreFmtGray(): void;

  // ---- what is edited ----

  protected prepare(type: number, options: FormatOptions): void {
    this._fmtType = type;
    this.args = options;
    this.offered = options.cards && new Map(options.cards.map((card) => [card.OnlyID, card]));
  }

  /** The teams as they are saved. */
  protected savedTeams(): readonly StoredTeam[] {
    return this.getFmtByType(this.fmtType);
  }

  /** Who can't fight any more leaves his place: nobody may fight with him in the team. */
  protected copyOfSaved(): EditCopy {
    const saved = this.savedTeams();
    const { teamCnt, teamMax = [] } = this.args;
    const wanted = this.isMultiTeam ? teamCnt || teamMax.length || saved.length || USUAL_TEAMS : 1;
    const count = Math.max(saved.length, wanted);
    const teams = Array.from({ length: count }, (_, i) => saved[i] ?? NO_TEAM);
    const signOf = (id: Id) => {
      const card = this.getCard(id);
      return card && this.isReady(card) ? card.Sign : undefined;
    };
    return new EditCopy(teams, signOf, this.isMultiTeam ? wanted : count);
  }

  /** Begins anew from what is saved. */
  protected renderPanel(): void {
    this.copy = this.copyOfSaved();
  }

  get fmtType(): number {
    return this._fmtType;
  }

  get isChlg(): boolean {
    return this.args.isChlg ?? false;
  }

  get isMultiTeam(): boolean {
    return FmtType.TEAMSFMTS.includes(this.fmtType);
  }

  protected get candidates(): readonly Card[] {
    return this.args.cards ?? bagCards();
  }

  getCard(onlyId: Id): Card | undefined {
    return this.offered ? this.offered.get(onlyId) : getCard(onlyId);
  }

  getFmtData(): EditedTeam[] {
    return this.copy.teams;
  }

  /** The team that each hero stands in, and how many of each kind stand in any. */
  get saveCard(): ReadonlyMap<Id, number> {
    return this.copy.placed;
  }
  get saveSign(): ReadonlyMap<number, number> {
    return this.copy.signs;
  }

  /** Whether a hero, or a relic, is in a team other than the selected one. */
  exitOtherTeam(onlyId: Id): boolean {
    return (this.saveCard.get(onlyId) ?? this.teamIndex) !== this.teamIndex;
  }
  wepExitOther(relic: number): boolean {
    return relic !== 0 && this.copy.fielded.some((team) => team !== this.team && team.godweapon.includes(relic));
  }

  // ---- the selected team ----

  get teamIndex(): number {
    return this._uiInited ? Math.max(0, this.view.tabTeams.selectedIndex) : 0;
  }

  get team(): EditedTeam {
    return this.copy.teams[this.teamIndex]!;
  }

  /** How many heroes it has, and may have. */
  get teamCnt(): number {
    return this.team ? slotsOf(this.team).length : 0;
  }
  get teamMax(): number {
    return this.args.teamMax?.[this.teamIndex] ?? FmtType.MAX_NUM;
  }

  /** Its power as it was saved. */
  get cp(): number {
    return this.team?.fightscore ?? 0;
  }

  /** Its tactic. With another one its heroes move onto that one's cells. */
  get zhenXing(): number {
    return this.team?.zhenfatype || DEFAULT_TACTIC;
  }
  set zhenXing(id: number) {
    this.takeTactic(id);
    this.refreshBox();
  }

  get zhenXingTpl(): TacticalTpl | undefined {
    return SysRef.tacticalManager.rowInUse(this.zhenXing);
  }

  private get usableCells(): readonly number[] {
    return this.zhenXingTpl?.pos ?? [];
  }

  private takeTactic(id: number): void {
    // choosing the one that it has must not shuffle what the player has arranged
    if (id === this.zhenXing) return;
    this.team.zhenfatype = id;
    this.copy.layOnto(this.teamIndex, this.usableCells);
    this.refreshPointPut();
  }

  // ---- heroes ----

  /** For editors of a contest that keeps heroes busy. */
  dutyOf(_card: Card): Duty | undefined {
    return undefined;
  }

  protected isReady(card: Card): boolean {
    const duty = this.dutyOf(card);
    return !isDead(card) && !duty?.isBusy && !duty?.isSpent;
  }

  /** Whether the mode lets a hero fight, whoever else stands in the team. */
  protected isWelcome(card: Card): boolean {
    return this.args.banOn?.(card) === undefined && !this.args.isShutOut?.(card);
  }

  canAddCard(card: Card): boolean {
    if (isDead(card) || !this.isWelcome(card) || this.saveSign.has(card.Sign)) return false;
    return (this.args.addFunc?.(card, this.copy.teams) ?? true) && this.isReady(card);
  }

  /** On a cell, or on the first of the tactic's that is free. */
  addCard(card: Card, withEffect = false, cell = ANY_CELL): boolean {
    if (!this.isOpen || !this.canAddCard(card)) return false;
    const taken = this.place(card, cell);
    if (taken === undefined) SendMsgTools.msgByID(Refusal.FULL);
    else this.refreshBox(taken, withEffect);
    return taken !== undefined;
  }

  private place({ OnlyID, playerOnlyID }: Card, wanted: number): number | undefined {
    const { teamIndex, fmtType } = this;
    const cell = (wanted === ANY_CELL ? this.usableCells : [wanted]).find((one) => !this.team.infos[one]);
    if (cell === undefined || this.teamCnt >= this.teamMax) return undefined;
    const belongtype = this.isMultiTeam ? fmtType + teamIndex : fmtType;
    this.copy.put(teamIndex, cell, { cardonlyid: OnlyID, playeronlyid: playerOnlyID, belongtype });
    return cell;
  }

  delCard({ OnlyID }: Card, team = -1): boolean {
    const cell = this.copy.takeOut(team < 0 ? this.teamIndex : team, OnlyID);
    if (cell >= 0) this.refreshBox(cell);
    return cell >= 0;
  }

  swapCard(a: number, b: number): void {
    this.copy.swap(this.teamIndex, a, b);
    for (const cell of [a, b]) this.refreshBox(cell, this.team.infos[cell] !== undefined);
  }

  // ---- relics ----

  /** Those of the selected team, by slot. */
  get relic(): readonly number[] {
    return this.team?.godweapon ?? [];
  }

  get relicWearCnt(): number {
    return this.relic.filter(Boolean).length;
  }

  get relicCanWearCnt(): number {
    return relicSlotsAt(MyLogicData.getLevel(), (id) => this.getGpV(id));
  }

  /** Those that are saved for a type; for the main one, and below it, those of a team as it is being edited. */
  getRelic(type: number, team = 0): readonly number[] {
    return (type > 0 ? this.getFmtByType(type) : this.copy.teams)[team]?.godweapon ?? [];
  }

  /** 0 empties the slot. Whether the relic may go there is the picker's to ask. */
  setRelic(relic: number, slot: number, team = -1): void {
    this.copy.teams[team < 0 ? this.teamIndex : team]!.godweapon[slot] = relic;
    this.refreshRelic();
  }

  getOpenFmtRelicTeamBySign(relic: number): number {
    return this.copy.fielded.findIndex(({ godweapon }) => godweapon.includes(relic));
  }

  // ---- whole teams at once ----

  /** Whom the automatic line-up takes. */
  getCandiArr(): Card[] {
    return pickTeam(this.shownCandidates, this.teamMax, (card) => this.canAddCard(card));
  }

  autoFormat(): void {
    this.copy.clear(this.teamIndex);
    const relics = bestRelics()
      .filter((relic) => !this.wepExitOther(relic))
      .slice(0, this.relicCanWearCnt);
    this.team.godweapon = RELIC_SLOTS.map((slot) => relics[slot] ?? 0);
    this.takeTactic(bestTactic(SysRef.tacticalManager.owned)?.id ?? this.zhenXing);
    for (const { hero, cell } of seat(this.getCandiArr(), this.usableCells, Math.random)) {
      // what the opener allows may depend on who stands there already
      if (this.canAddCard(hero)) this.place(hero, cell);
    }
    if (!this.teamCnt) SendMsgTools.msgByID(Refusal.NONE_FITS);
    this.refreshBox();
    this.refreshRelic();
  }

  /** Puts a preset on the grid, as far as its heroes and relics may join. */
  handlePreAuto({ infos, godweapon, zhenfatype }: StoredTeam): void {
    this.copy.clear(this.teamIndex);
    this.takeTactic(zhenfatype);
    for (const { cardonlyid, postype } of infos) {
      const card = this.getCard(cardonlyid);
      if (card && postype >= 0 && this.teamCnt < this.teamMax && this.canAddCard(card)) this.place(card, postype);
    }
    for (const [slot, relic] of godweapon.entries()) {
      if (!relic) continue;
      this.copy.dropRelic(this.teamIndex, relic);
      if (this.relic[slot] || this.relicWearCnt < this.relicCanWearCnt) this.team.godweapon[slot] = relic;
    }
    this.refreshBox();
    this.refreshRelic();
    this.renderPreFmtGray();
  }
}

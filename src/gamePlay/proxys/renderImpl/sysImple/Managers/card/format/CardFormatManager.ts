import { clock, type Point, type Sprite } from '#engine';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { goOnFrom } from '../../../HeldButtons.ts';
import { isStillHeld } from '../../../hold.ts';
import { isMeant } from '../../../isMeant.ts';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { ImgCombatDesc } from '../../Others/runtime/ImgCombatDesc.ts';
import { CardCmd } from '../CardCmd.ts';
import { Bench, byRank, JOB_TABS } from './Bench.ts';
import { Board } from './Board.ts';
import { CardFormatCmd, SAVED } from './CardFormatCmd.ts';
import { CardFormatType } from './CardFormatType.ts';
import { FmtType } from './FmtType.ts';
import type { FormatOptions } from './FormatOptions.ts';
import { CELLS } from './formatRules.ts';
import { RelicArea } from './RelicArea.ts';
import { FmtSumPanel } from './runtime/FmtSumPanel.ts';
import type { FormatModelBox } from './runtime/FormatModelBox.ts';
import type { FormatNumBox } from './runtime/FormatNumBox.ts';
import { TeamEditor } from './TeamEditor.ts';
import { TacticalWearPanel } from './tactical/TacticalWearPanel.ts';
import { type EditedTeam, type StoredTeam, slotsOf, toFormation, toFullData } from './teams.ts';

const Text = { NOBODY: 798, FIGHT: 930, SAVE: 931 } as const;
const FRAMES_BETWEEN_TEAMS = 5;
const ROOM_FOR_RANKS = 1460;

/**
 * The screen on which the player arranges a line-up. Modes open it with what they want of it, and those that want more derive
 * from it; the README beside it tells how.
 *
 *     SysRef.cardFormatManager.openID(CardFormatType.HUNT_ATK, { isChlg: true, reqSaveCallBack: () => this.fight() });
 */
export class CardFormatManager extends TeamEditor {
  static readonly MAX = CELLS.length;
  static readonly FORMATSORT = JOB_TABS;

  /** The types that it offers as tabs, while it edits one of them. */
  protected _index2Type: readonly number[] = [];
  protected benchOrder = byRank;

  private board!: Board;
  private bench!: Bench;
  private relics!: RelicArea;
  /** A result that comes before the player has saved here is that of an earlier opening. */
  private hasSaved = false;

  override initManager(): void {
    this.listen([CardCmd.FORMAT_REFRESH, CardFormatCmd.MSG_ADVFORMAT], this.teamsChanged);
    this.listen([CardCmd.CARD_REFRESH, CardCmd.BAG_REFRESH], this.heroesChanged);
    this.listen(CardFormatCmd.MSG_ABI_CHANGE, () => this.isOpen && this.board.drawPower());
    this.listen(UINotice.PLAYER_LEVEL_CHANGE, () => this.isOpen && this.refreshRelic());
    for (const cmd of [CardFormatCmd.RET_FORMAT, CardFormatCmd.RET_ADVFORMAT]) this.onResult(cmd, SAVED, this.saved);
  }

  // ---- what it hears ----

  /** Moves that aren't saved yet stay, whatever the server tells. */
  protected teamsChanged(): void {
    if (!this.isOpen) return;
    if (this.copy.isUnsaved) this.copy.compareWith(this.copyOfSaved());
    else this.renderPanel();
    this.onTeamSelect(this.teamIndex);
  }

  /** Some have come, gone, or can no longer fight. */
  heroesChanged(): void {
    if (this.isOpen) clock.later(this, this.drawHeroes);
  }

  private drawHeroes(): void {
    if (!this.isOpen) return;
    this.copy.dropMissing();
    this.renderBag();
    this.refreshBox();
  }

  private saved(result: OperResult): void {
    if (!this.isOpen || !this.hasSaved) return;
    goOnFrom([this.view.btnSave], () => this.args.reqSaveCallBack?.(result));
  }

  // ---- opening ----

  openID(type: number = FmtType.HUNT_ATK, options: FormatOptions = {}): void {
    this.prepare(type, options);
    this.hasSaved = false;
    this.openMe();
  }

  /** There are others to choose from now. Moves that aren't saved yet stay, but for those who have gone. */
  offer(cards: FormatOptions['cards']): void {
    this.prepare(this.fmtType, { ...this.args, cards });
    this.teamsChanged();
    this.heroesChanged();
  }

  override initPanel(): void {
    const { view } = this;
    this.board = new Board(this, view);
    this.bench = new Bench(view, () => this.renderBag());
    this.relics = new RelicArea(this, view);
    view.tabTeams.on('change', this, (team: number) => team >= 0 && this.onTeamSelect(team));
    view.tabTask.on('change', this, (tab: number) => tab >= 0 && this.onTypeSelect(tab));
    view.btnAuto.on('tap', this, () => this.autoFormat());
    view.btnSave.on('tap', this, () => {
      // the battle is on its way, or he hasn't read that one follows
      if (this.isChlg && (isStillHeld() || !isMeant())) return;
      // editors that save in a way of their own don't come by the `reqSave` below
      this.noteSave();
      if (this.emptyTeam >= 0) view.tabTeams.selectedIndex = this.emptyTeam;
      this.reqSave();
    });
    view.btnPreFmt.on('tap', this, () => {
      this.showPreFmt = !this.showPreFmt;
    });
    for (const button of [view.btnZhenXing, view.btnTactical]) {
      button.on('tap', this, () => TacticalWearPanel.getMe().open(this.zhenXing));
    }
    view.btnRestraint.on('tap', this, () => FmtSumPanel.getMe().openMe());
  }

  override afterOpen(): void {
    const { view, fmtType } = this;
    const { desc = [], hidden, noPresets } = this.args;
    CardFormatType.setFormatMain(this);
    this.showPreFmt = false;
    view.boxAttr.visible = SysRef.funcopenManager.sysAvailable(FunID.TACTICAL);
    view.boxHide.visible = hidden !== undefined;
    view.radioHide.selectedIndex = (hidden ?? 0) - 1;
    view.btnPreFmt.visible = !noPresets;
    view.boxDesc.visible = desc.length > 0;
    for (const row of [...view.hBoxDesc.children]) row.destroy();
    for (const row of desc) view.hBoxDesc.addChild(new ImgCombatDesc(row.desc, row.pic, row.color));

    view.tabTask.selectedIndex = -1;
    view.tabTask.visible = this._index2Type.includes(fmtType);
    if (view.tabTask.visible) view.tabTask.selectedIndex = this._index2Type.indexOf(fmtType);
    else this.changeType(fmtType);
    // tabs and conditions take the place of the columns' names, unless the phone is tall enough for both
    const above = [view.tabTask, view.tabTeams, view.boxDesc, view.boxHide].filter(({ visible }) => visible);
    view.boxRanks.visible = above.length === 0 || view.height >= ROOM_FOR_RANKS;
    this.bench.showAll();
    this.renderBag();
    view.listCard.scrollTo(0);
    this.refreshTips();
  }

  /** With the moves that aren't saved. */
  override wayBack(): () => void {
    const { copy } = this;
    return super.wayBack(() => {
      this.openMe();
      if (!this.isOpen || !copy.isUnsaved) return;
      copy.compareWith(this.copy);
      this.copy = copy;
      this.onTeamSelect(this.teamIndex);
      this.heroesChanged();
    });
  }

  /** Moves can still be saved when the day ends, but no battle follows. Heroes that were brought for one go with it. */
  override staysAlone(): boolean {
    if (!this.copy.isUnsaved || this.args.cards) return false;
    this.args = { ...this.args, isChlg: false, reqSaveCallBack: undefined };
    this.nameSave();
    return true;
  }

  override afterClose(): void {
    this.board.clear();
    this.view.listCard.array = [];
  }

  protected onTypeSelect(tab: number): void {
    this.changeType(this._index2Type[tab]!);
  }

  protected changeType(type: number): void {
    const { tabTeams } = this.view;
    this._fmtType = type;
    this.nameSave();
    tabTeams.selectedIndex = -1;
    this.renderPanel();
    tabTeams.visible = this.isMultiTeam;
    tabTeams.selectedIndex = this.firstTeam;
  }

  private nameSave(): void {
    this.view.btnSave.label = StrTools.toStr(this.isChlg ? Text.FIGHT : Text.SAVE);
  }

  /** The one that the player has yet to fill, or -1. */
  private get emptyTeam(): number {
    return this.copy.fielded.slice(0, this.args.needed ?? 0).findIndex((team) => !slotsOf(team).length);
  }

  /** The one that he sees first. */
  protected get firstTeam(): number {
    return Math.max(0, this.emptyTeam);
  }

  // ---- what it shows ----

  /** For editors with dots of their own. */
  protected refreshTips(): void {}

  protected onTeamSelect(_team: number): void {
    this.refreshPointPut();
    this.refreshBox();
    this.refreshRelic();
    this.renderPreFmtGray();
  }

  /** Those whom the mode lets in come first. */
  protected renderBag(): void {
    const { candidates } = this;
    const outsiders = new Set(candidates.filter((card) => !this.isWelcome(card)));
    this.bench.fill(candidates, (a, b) => Number(outsiders.has(a)) - Number(outsiders.has(b)) || this.benchOrder(a, b));
  }

  protected get shownCandidates() {
    return this.bench.shown;
  }

  refreshBox(cell = -1, withEffect = false): void {
    this.board.drawHeroes(cell, withEffect);
    // only a preset may be empty
    const lacksHeroes = this.emptyTeam >= 0 || !this.saveCard.size;
    this.view.btnSave.gray = lacksHeroes && this.fmtType < FmtType.PRESET;
    this.view.listCard.refresh();
  }

  protected refreshPointPut(): void {
    this.board.drawTactic();
  }

  protected refreshRelic(): void {
    this.relics.draw();
  }

  get showRelicDetailed(): boolean {
    return this.relics.isUnfolded;
  }
  set showRelicDetailed(unfolded: boolean) {
    this.relics.isUnfolded = unfolded;
  }

  set jobHide(hidden: boolean) {
    this.bench.showJobs(!hidden);
  }

  // ---- the grid's cells, for the drag and for the tutorial ----

  getForMatNumBox(cell: number): FormatNumBox | undefined {
    return this._uiInited ? this.board.cells[cell] : undefined;
  }

  getFormatModelBox(cell: number): FormatModelBox | undefined {
    return this.getForMatNumBox(cell)?.model;
  }

  /** Where the figure of a hero of the saved main team stands. */
  getModelBoxByCardID(cardId: number): Sprite | undefined {
    const [main] = this.getFmtByType(FmtType.HUNT_ATK);
    const slot = main?.infos.find(({ cardonlyid }) => this.getCard(cardonlyid)?.CardID === cardId);
    return slot && this.getFormatModelBox(slot.postype)?.model;
  }

  findCanPutBox(point: Point, origin: number): number {
    return this.board.aim(point, origin);
  }

  checkPos(a: number, b: number): void {
    this.swapCard(a, b);
  }

  backAllPos(): void {
    this.board.settle();
  }

  // ---- presets ----

  /** Whether they are shown in the place of the bench. */
  get showPreFmt(): boolean {
    return this.view.listPreFmt.visible;
  }
  set showPreFmt(shown: boolean) {
    const { listPreFmt, boxCard, btnPreFmt, labPreFmt } = this.view;
    listPreFmt.visible = shown;
    boxCard.visible = !shown;
    btnPreFmt.skin = `ui/zhandou/${shown ? 'sbtn_fh' : 'sbtn_bd'}.png`;
    labPreFmt.text = shown ? '英雄' : '预设';
    this.renderPreFmtGray();
  }

  renderPreFmtGray(): void {
    const presets = this.showPreFmt ? [...SysRef.formation.fmts].sort(([a], [b]) => a - b) : [];
    this.view.listPreFmt.array = presets.map(([, { name, teaminfo }]) => ({ man: this, name, teaminfo }));
  }

  /** The player has chosen a preset. */
  showTip(preset: StoredTeam): void {
    const cards = preset.infos.flatMap(({ cardonlyid }) => this.getCard(cardonlyid) ?? []);
    if (cards.every((card) => this.isWelcome(card))) this.handlePreAuto(preset);
    else MessageBox.showMsg('部分英雄限制出战', () => this.isOpen && this.handlePreAuto(preset));
  }

  // ---- what it sends ----

  reqSave(): void {
    this.noteSave();
    const { teams } = this.copy;
    if (this.args.reqSaveFunc) this.args.reqSaveFunc(teams, this.view.radioHide.selectedIndex + 1);
    else if (this.fmtType >= 0) {
      for (const [i, team] of teams.entries()) {
        const send = () => this.sendTeam(team, this.fmtType + i);
        if (i) clock.frameOnce(FRAMES_BETWEEN_TEAMS * i, team, send);
        else send();
      }
    }
  }

  private noteSave(): void {
    this.hasSaved = true;
    this.copy.noteSent();
  }

  protected sendTeam(team: EditedTeam, type: number): void {
    if (type < FmtType.FULL_DATA) {
      this.request(CardFormatCmd.REQ_FORMAT, toFormation(team, type), CardFormatCmd.RET_FORMAT);
    } else if (slotsOf(team).length) {
      this.request(CardFormatCmd.REQ_ADVFORMAT, toFullData(team, type - FmtType.FULL_DATA));
    } else SendMsgTools.msgByID(Text.NOBODY);
  }
}

import { clock, type Label } from '#engine';
import type {
  stBaseItemInfo,
  stCrsChampionTop,
  stReturnCrsChampionMainUI,
  stReturnCrsChampionTopInfo,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { DAY } from '#game/kyr/render/sysTools/durations';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { guanjunsaiUI } from '#ui/guanjunsaiUI';
import { SysRef } from '../../SysRef.ts';
import type { CombatFieldBase } from '../combat/CombatFieldBase.ts';
import type { CsChapionCmd } from '../csChapion/CsChapionCmd.ts';
import { LimitFunPanel } from '../funEntrance/LimitFunPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { GameAction } from '../Others/GameAction.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { nameOf } from '../rank/RankEntry.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { genType } from '../redDot/RDType.ts';
import { Unasked } from '../Unasked.ts';
import { ChapionOperType, type ChapionShipCmd, ChapionTab, Phase, Stage } from './ChapionShipCmd.ts';
import type { ChapionTipPanel } from './ChapionTipPanel.ts';
import { isRunning } from './chapionRules.ts';
import type { FeedPanel } from './FeedPanel.ts';
import type { GroupPanel } from './GroupPanel.ts';

const BEST_STAGE_TEXT = 1405;
/** The main screen lists a championship from so many seconds before its opening. */
const ANNOUNCED = DAY;

/** What a championship is, in numbers and words. */
interface ChampionshipKind {
  funcId: number;
  title: string;
  reqOper: typeof ChapionShipCmd.REQ_OPER | typeof CsChapionCmd.REQ_OPER;
  names: { getStage(stage: number): string; getRoundStage(phase: number): string };
  helpText: number;
  shop: number;
  /** The game action that leads to its list of the hub, and the dot of that list. */
  hub: { action: number; dot: number };
}

/** The windows of one championship. */
export interface ChampionshipPanels {
  feed: FeedPanel;
  groups: GroupPanel;
  race: ManagerBase;
  records: ManagerBase;
  bets: ManagerBase;
  ranking: ManagerBase;
}

/** What both championships have: the main window with its three tabs, the phase of the round, and the way to the opening. */
export abstract class Championship<
  Data extends stReturnCrsChampionMainUI = stReturnCrsChampionMainUI,
> extends ManagerBase<guanjunsaiUI> {
  data?: Data;
  /** The player takes part. */
  canJoin = false;
  /** In seconds of the server. */
  openTime = 0;
  panels!: ChampionshipPanels;
  private top3?: Pick<stReturnCrsChampionTopInfo, 'infos' | 'dailyVal'>;
  private phaseEnd = 0;
  /** To a phase of which the player has yet to be told. */
  private call?: { tip: ChapionTipPanel; event: number; end: number };
  private readonly calling = new Unasked(this, {
    isCall: true,
    isDue: () => this.call !== undefined && serverTime() < this.call.end,
    isThere: () => this.isOpen || this.field.isOpen,
    open: () => {
      const { tip, event } = this.call!;
      tip.showMe(event);
      return tip;
    },
    told: () => {
      this.call = undefined;
    },
  });
  /** The tab that the next opening shows. */
  declare protected errand?: number;

  constructor(readonly kind: ChampionshipKind) {
    super(guanjunsaiUI, { atlas: 'pk.json', funcId: kind.funcId, free: true, single: false });
  }

  /** Whether it is under way; its channel of the chat shows only then. */
  abstract get chapionOpen(): boolean;
  abstract checkFormat(): void;
  protected abstract get field(): CombatFieldBase;
  /** Why he can't change his teams now, if so. */
  protected abstract get teamsLock(): string | undefined;
  /** Its first and its last day, in seconds, if they are known. */
  protected abstract get season(): number[] | undefined;
  protected abstract makePanels(): ChampionshipPanels;
  /** A phase is counting down before the player's eyes. */
  protected phaseTick(): void {}

  private get betDot(): number {
    return genType(this.kind.funcId, 0, 3);
  }

  // ---- what it hears ----

  override initManager(): void {
    const { funcId, hub } = this.kind;
    this.panels = this.makePanels();
    for (const page of [this.panels.feed, this.panels.groups]) page.setMasterManager(this);
    const mayBet = () => this.data?.roundstage === Phase.BET && !this.data.hadGuess && !this.panels.feed.isBroke;
    RDBinder.watch(this, this.betDot, () => mayBet() && SysRef.funcopenManager.sysAvailable(funcId));
    RDBinder.lightAlso(this.betDot, genType(funcId, 0), hub.dot);
  }

  protected takeData(data: Data): void {
    // with a new season or its end others are the top three
    if (this.isOpen && this.data && data.actstage !== this.data.actstage) this.ask(ChapionOperType.REQ_DAZEN);
    const hasTurned = data.roundstage !== this.data?.roundstage;
    this.data = data;
    this.phaseEnd = data.timeval && serverTime() + data.timeval;
    // who comes in the middle of it has heard no phase begin
    if (isRunning(data.actstage)) LimitFunPanel.getMe().setVis(true, this, this.kind.funcId);
    RDBinder.recheck(this);
    this.redraw();
    const { feed, groups, records, bets, ranking } = this.panels;
    for (const page of [feed, groups]) if (page.isOpen) page.refresh();
    // whoever waits for a fight before one of these sees how it went
    if (hasTurned) for (const panel of [records, bets, ranking]) if (panel.isOpen) panel.askAnew();
  }

  protected takeTop(top3: Pick<stReturnCrsChampionTopInfo, 'infos' | 'dailyVal'>): void {
    this.top3 = top3;
    this.redraw();
  }

  /** A phase has begun, and lasts for so many seconds. */
  protected announce(phase: stBaseItemInfo | null, tip?: ChapionTipPanel): void {
    const { itemid: event = 0, itemcount: seconds = 0 } = phase ?? {};
    this.call = tip && { tip, event, end: serverTime() + seconds };
    this.calling.check();
    if (event) LimitFunPanel.getMe().setVis(true, this, this.kind.funcId);
  }

  /** Lists it on the main screen from a day before, and asks how it stands once the time is up. */
  protected countToOpening(seconds: number): void {
    const entries = LimitFunPanel.getMe();
    const isNear = seconds < ANNOUNCED;
    entries.setVis(false, this, this.kind.funcId);
    if (isNear) entries.setVis(true, this, this.kind.funcId, seconds, seconds <= 0);
    clock.cancel(this, this.countOn);
    if (seconds <= 0) this.ask(ChapionOperType.REQ_UI);
    else clock.once(1000 * (isNear ? seconds : seconds - ANNOUNCED + 1), this, this.countOn);
  }

  private countOn(): void {
    this.countToOpening(Math.max(0, Math.round(this.openTime - serverTime())));
  }

  // ---- what it shows ----

  openIndex(tab: number): void {
    this.comeFor(tab);
  }

  override beforeOpen(): boolean {
    return !this.field.openByCombating();
  }

  override initPanel(): void {
    const { view, kind } = this;
    view.getChild<Label>('title')!.text = kind.title;
    RDBinder.bindRD(view.imgTip, this.betDot);
    view.tabChapion.on('change', this, this.showTab);
    view.btnClose.on('tap', this, () => GameAction.backTo(kind.hub.action));
    view.btnFormat.on('tap', this, () => {
      if (this.teamsLock) SendMsgTools.message(this.teamsLock);
      else this.checkFormat();
    });
    view.btnRace.on('tap', this, () => this.panels.records.openMe());
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(kind.helpText));
    view.btnRank.on('tap', this, () => this.ask(ChapionOperType.REQ_RANK));
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(kind.shop));
  }

  override afterOpen(): void {
    this.showMain = this.errand ?? ChapionTab.MAIN;
  }

  override askServer(): void {
    this.ask(ChapionOperType.REQ_UI);
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
    this.view.tabChapion.selectedIndex = -1;
  }

  set showMain(tab: number) {
    this.view.tabChapion.selectedIndex = tab;
  }

  private showTab(tab: number): void {
    const { view, panels } = this;
    for (const [i, box] of [view.boxContent, view.boxInterAct, view.boxGroup].entries()) box.visible = i === tab;
    for (const [i, page] of [undefined, panels.feed, panels.groups].entries()) {
      if (i === tab) page?.openMe();
      else page?.closeMe(true);
    }
  }

  override draw(): void {
    const { view, data, top3, season } = this;
    for (const [place, box] of [view.box0, view.box1, view.box2].entries()) {
      const entry = top3?.infos[place];
      box.dataSource = entry
        ? {
            ...this.asShown(entry),
            hasWorship: Boolean((top3!.dailyVal >> place) & 1),
            worship: this.worship && (() => this.worship!(place)),
          }
        : top3 && null;
    }
    const days = season?.map((moment) => TimerServer.formatByMiniSec('[momo].[dd]', moment * 1000));
    view.labTipTime.text = days ? `赛季时间：${days.join('-')}` : '';
    view.labStage.text = this.kind.names.getStage(data?.actstage ?? Stage.WAIT);
    // what comes by itself may be from before his last matches: that he has no place only the page's own answer tells
    const none = top3 ? '暂无排名' : '';
    view.labRank.text = data?.mytopstate ? StrTools.toStr(BEST_STAGE_TEXT, [data.mytopstate]) : none;
    view.boxTop.visible = Boolean(data?.actstage);
    view.btnFormat.gray = this.teamsLock !== undefined;
    const end = this.phaseEnd > serverTime() ? this.phaseEnd : 0;
    if (!end) this.panels.feed.showPeriod('');
    TimerServer.countDown(end, this, null, this.phaseEnded, undefined, undefined, this.showTimeLeft);
  }

  /** Honours one of the top three, where that can be done. */
  protected worship?(place: number): void;

  /** One of the top three as his stone shows him. */
  protected asShown(entry: stCrsChampionTop): stCrsChampionTop {
    return { ...entry, szName: nameOf(entry.szName, entry.onlyId) };
  }

  private showTimeLeft(text: string): void {
    this.panels.feed.showPeriod(`${this.kind.names.getRoundStage(this.data!.roundstage)} ${text}`);
    this.phaseTick();
  }

  private phaseEnded(): void {
    this.panels.race.closeMe();
    this.panels.feed.showPeriod('');
    this.ask(ChapionOperType.REQ_UI);
  }

  /** Such as "选拔赛第2轮". */
  roundDesc({ stage, round }: { stage: number; round: number }, between = ''): string {
    return `${this.kind.names.getStage(stage)}${between}第${round}轮`;
  }

  // ---- what it sends ----

  ask(nType: number, nParm1?: number, nParm2?: number): void {
    this.sendRpcNotice(this.kind.reqOper, { nType, nParm1, nParm2 });
  }

  /** Asks for a match in detail. */
  checkRace({ battleTmpId }: { battleTmpId: Id }): void {
    this.ask(ChapionOperType.REQ_DETAIL, Number(battleTmpId));
  }
}

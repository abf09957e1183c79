import { clock, stopTweens, tween } from '#engine';
import type {
  pbReturnSvrChampionLeagueGuessInfo,
  stCrsChampionSideCamp,
  stReturnCrsChampionGuessInfo,
  stSyncCrsChampionGuessVal,
} from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { serverTime } from '#game/kyr/render/sysTools/serverTime';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import type { guanjunsai1UI } from '#ui/guanjunsai1UI';
import type { kuafuguanjunsai1UI } from '#ui/kuafuguanjunsai1UI';
import type { ViewClass } from '../../UIApe.ts';
import { ChatCmd, type ChatLine } from '../chat/ChatCmd.ts';
import { showChannelWhile } from '../chat/chatRules.ts';
import type { CsChapionCmd } from '../csChapion/CsChapionCmd.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import type { Championship } from './Championship.ts';
import { ChapionOperType, type ChapionShipCmd, Phase, WinSide } from './ChapionShipCmd.ts';
import { isRunning, splitOf } from './chapionRules.ts';
import { FeedChat } from './FeedChat.ts';
import type { QuizPanel } from './QuizPanel.ts';

const NO_BETS = '当前不在竞猜阶段';
/** How long the betting bar takes to move, in ms. */
const BAR_TIME = 1000;

type FeedView = guanjunsai1UI | kuafuguanjunsai1UI;
type BetInfo = stReturnCrsChampionGuessInfo | pbReturnSvrChampionLeagueGuessInfo;

interface FeedKind {
  man(): Championship;
  quiz(): QuizPanel;
  chatType: number;
  reqQuiz: typeof ChapionShipCmd.REQ_QUIZ | typeof CsChapionCmd.REQ_QUIZ;
  /** The global parameter of the most that one may stake. */
  mostGp: number;
}

/** The live feed, a page of a championship's window: the round's featured match, the bets on it, and the talk about it. */
export abstract class FeedPanel<
  Kind extends FeedView = FeedView,
  Info extends BetInfo = BetInfo,
> extends ManagerBase<Kind> {
  protected info?: Info;
  private chat?: FeedChat;
  /** The match of a bet that has been sent and not yet been seen in the betting data. */
  private awaited?: Id;
  private period = '';
  private hasBar = false;
  /** The player has been told, on this visit, that there is no match to bet on: each turn of the season asks anew. */
  private knowsOfNone = false;

  constructor(
    view: ViewClass<Kind>,
    private readonly kind: FeedKind,
  ) {
    super(view, { atlas: 'pk.json', free: true, dock: () => kind.man().view.boxInterAct });
  }

  /** How many coins a season brings. */
  protected abstract get newCoins(): number;
  protected abstract showMatch(info: Info, isBetting: boolean): void;
  /** The controls that show the match. */
  protected abstract get matchBoxes(): { visible: boolean }[];

  get man(): Championship {
    return this.kind.man();
  }

  /** The betting data, if their match is that of the round which is on. */
  protected get current(): Info | undefined {
    const { data } = this.man;
    const { stage, round, leftPlayer, rightPlayer } = this.info?.briefinginfo ?? {};
    return leftPlayer && rightPlayer && stage === data?.actstage && round === data?.roundval ? this.info : undefined;
  }

  /** He has seen the match, and has nothing to stake on it. */
  get isBroke(): boolean {
    return this.current?.nResVal === 0;
  }

  // ---- what it hears ----

  override initManager(): void {
    const { chatType, man, reqQuiz } = this.kind;
    this.onResult(reqQuiz, 'any', () => (this.awaited = undefined));
    this.listen(ChatCmd.LINE_KEPT, this.checkShowBrief);
    showChannelWhile(chatType, () => man().chapionOpen);
  }

  protected takeInfo(info: Info): void {
    const { briefinginfo: match, myside, nNewResVal } = info;
    if (nNewResVal) SendMsgTools.message(`获得${this.newCoins}冠军竞猜币`);
    if (match && match.battleTmpId === this.awaited && myside !== WinSide.NONE) {
      this.awaited = undefined;
      SendMsgTools.message('竞猜成功');
    }
    this.knowsOfNone &&= !match?.leftPlayer;
    this.info = info;
    RDBinder.recheck(this.man);
    this.redraw();
  }

  protected tellOfNone(): void {
    if (!this.knowsOfNone) SendMsgTools.message('暂无竞猜对战');
    this.knowsOfNone = true;
  }

  protected takePopularity({ ntmpid, leftval, rightval }: stSyncCrsChampionGuessVal): void {
    if (this.info?.briefinginfo?.battleTmpId !== ntmpid) return;
    this.info = { ...this.info, leftval, rightval };
    this.redraw();
  }

  private checkShowBrief({ btChatType }: ChatLine): void {
    if (this.isOpen && btChatType === this.kind.chatType) clock.later(this, this.showTalk);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.chat = new FeedChat(this, view, this.kind.chatType);
    view.btnQuizLeft.on('tap', this, () => this.reqBet(WinSide.LEFT));
    view.btnQuizRight.on('tap', this, () => this.reqBet(WinSide.RIGHT));
    for (const button of [view.btnRecord, view.btnRecord1]) {
      button.on('tap', this, () => this.man.ask(ChapionOperType.REQ_QUIZ_LOG));
    }
  }

  override afterOpen(): void {
    this.knowsOfNone = false;
    this.refresh();
    this.chat!.begin();
  }

  override afterClose(): void {
    TimerServer.stopDown(this);
    this.view.inputWords.blur();
    this.kind.quiz().closeMe();
  }

  private showTalk(): void {
    this.chat!.show();
  }

  /** The phase and its time. */
  showPeriod(period: string): void {
    this.period = period;
    if (this.isOpen) this.view.labRoundPeriod.text = period;
  }

  override draw(): void {
    const { view, man } = this;
    const { actstage, roundstage } = man.data ?? {};
    const isClosed = !isRunning(actstage) || roundstage === Phase.OVER;
    const info = isClosed || roundstage === Phase.PREPARE ? undefined : this.current;
    this.refreshTime();
    view.labRoundPeriod.text = this.period;
    view.boxClose.visible = isClosed;
    view.boxBet.visible = !isClosed;
    view.boxTip.visible = !isClosed && roundstage === Phase.PREPARE;
    view.labCost.text = this.info?.nResVal ?? '';
    // while the betting is on, they wait for the match
    const isSettled = info ? info.myside !== WinSide.NONE : roundstage === Phase.BET;
    if (roundstage !== Phase.BET) this.endQuiz();
    else if (isSettled) this.kind.quiz().closeMe();
    for (const [button, side, label] of [
      [view.btnQuizLeft, WinSide.LEFT, '支持左边'],
      [view.btnQuizRight, WinSide.RIGHT, '支持右边'],
    ] as const) {
      button.label = info?.myside === side ? '已支持' : label;
      button.disabled = isSettled;
      button.gray = roundstage !== Phase.BET;
    }
    for (const box of this.matchBoxes) box.visible = info !== undefined;
    if (info) this.showMatch(info, roundstage === Phase.BET);
    this.refreshPop(Number(info?.leftval ?? 0), Number(info?.rightval ?? 0));
  }

  private endQuiz(): void {
    const quiz = this.kind.quiz();
    if (quiz.isOpen) SendMsgTools.message(NO_BETS);
    quiz.closeMe();
  }

  private refreshTime(): void {
    const { view } = this;
    const { canJoin, openTime } = this.man;
    const isAhead = openTime > serverTime();
    view.labJoin.text = canJoin ? '可参与' : '未参与';
    // one that was worked out from a countdown may be a second early
    view.labOpenTime.text = TimerServer.formatByMiniSec(
      '[yy]年[momo]月[dd]日[hh]:[mm]',
      Math.round(openTime / 60) * 60_000,
    );
    view.boxOpening.visible = isAhead;
    TimerServer.countDown(isAhead ? openTime : 0, this, view.labTime, null, '[hour]:[mm]:[ss]');
  }

  private refreshPop(left: number, right: number): void {
    const { imgBg, imgLeft, imgRight, labLeft, labRight } = this.view;
    const split = splitOf(left, right, imgBg.width);
    labLeft.text = left;
    labRight.text = right;
    for (const [image, width] of [
      [imgLeft, split],
      [imgRight, imgBg.width - split],
    ] as const) {
      stopTweens(image);
      if (!this.hasBar) image.width = width;
      else if (image.width !== width) tween(image, { width }, BAR_TIME);
    }
    this.hasBar = true;
  }

  // ---- what it sends ----

  refresh(): void {
    this.redraw();
    this.man.ask(ChapionOperType.REQ_QUIZ);
  }

  private reqBet(side: number): void {
    const { current: info } = this;
    if (!info || this.man.data?.roundstage !== Phase.BET) SendMsgTools.message(NO_BETS);
    else if (!info.nResVal) SendMsgTools.message('竞猜币不足');
    else {
      const { battleTmpId, leftPlayer, rightPlayer } = info.briefinginfo!;
      const backed = (side === WinSide.LEFT ? leftPlayer : rightPlayer)!;
      const max = this.getGpV(this.kind.mostGp);
      this.kind
        .quiz()
        .showPanel({ tmpid: Number(battleTmpId), side, count: info.nResVal, name: this.nameOf(backed), max });
    }
  }

  protected nameOf({ playerinfo }: stCrsChampionSideCamp): string {
    return playerinfo?.name ?? '';
  }

  /** The data that the next answer brings tell whether this bet was taken. */
  awaitBet(battleTmpId: number): void {
    this.awaited = battleTmpId;
    this.refresh();
  }
}

/*
 * Runs the dice board. A throw goes from `reqThrow` to the reply in `thrown`, rolls, and then
 * `goOn` lets the pawn walk, shows the prizes and has `meet` open the event of the new square. The
 * reply and the changed record are separate messages, so `goOn` is called from the animation as
 * well as from `infoUpdate` and waits for whichever is later. `openEventPanel` picks the window of
 * an event, whose buttons come back through `reqEvent`. While `throw` is set, no other throw can
 * start and the panel doesn't tell the new square.
 */
import type { Image, Touch } from '#engine';
import { clock, type Sprite } from '#engine';
import type { pbDiceInfo, pbDiceNotice, pbDoDice, stDiceEvent, stQueryRank_Ret } from '#game/kyr/netconnection/command';
import type { Id } from '#game/kyr/netconnection/Id';
import type { EditorImg } from '#game/kyr/render/sysTools/comp/EditorImg';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { maoxianzi7UI } from '#ui/maoxianzi7UI';
import { SysRef } from '../../../SysRef.ts';
import { wealthShown } from '../../bag/amounts.ts';
import { ItemGetPanel } from '../../item/ItemGetPanel.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { RankCmd } from '../../rank/RankCmd.ts';
import { entriesOf, isOwn } from '../../rank/RankEntry.ts';
import { RankType } from '../../rank/RankType.ts';
import { tellShortage } from '../../shop/money.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';
import { AdventureActEvent } from './AdventureActEvent.ts';
import { AdventureBattleManager } from './AdventureBattleManager.ts';
import { AdventureCmd, AdventureRows, DiceOpt, isBlank, NoticeCode, Square, ThrowCode } from './AdventureCmd.ts';
import { AdventureEventPanel } from './AdventureEventPanel.ts';
import { AdventureRwdPanel } from './AdventureRwdPanel.ts';
import { AdventureShopManager } from './AdventureShopManager.ts';
import { AdventureTaskManager, hasTaskToClaim } from './AdventureTaskManager.ts';
import { AdvRankPanel } from './AdvRankPanel.ts';
import { Pawn } from './Pawn.ts';
import { ATLAS, boardRows, getDieRes, getEventRes, getGridRes, getPrizeRes } from './squares.ts';

const Text = { GIVE_UP_EVENT: 1394, RULES: 1396, STILL_MOVING: 1432 } as const;
const Effect = { DIE: 1054, CRAZY_DICE: 1055 };
/** How long the dice roll, in ms. */
const ROLL = 2000;
/** How often it looks whether the player is back at the board, in ms. */
const LOOK = 500;

/** A throw that is being shown. It goes on from `rolled` and from `ended` only when its record is there. */
interface Throw {
  reply: pbDoDice;
  effect: SkEffect | null;
  /**
   * A common throw passes through all four; a crazy one goes from `rolling` straight to `ended`,
   * and so does a common one when the player taps the board.
   */
  stage: 'rolling' | 'rolled' | 'walking' | 'ended';
}

/** The board: the server throws and moves, and this shows it and opens what the pawn has come upon. */
export class AdventureManager extends ActivityImpl<maoxianzi7UI> {
  /**
   * Made in `initPanel`, so it is there once the panel has been built.
   */
  private pawn?: Pawn;
  /**
   * Set in `thrown` and cleared in `dropThrow` alone, which also undoes what was held or locked
   * for it.
   */
  private throw?: Throw;
  /** Where the pawn stood when the last throw was asked for. */
  private thrownFrom = '';

  constructor(id: number, frame: ActFrameManager) {
    super(maoxianzi7UI, id, frame, ATLAS);
  }

  override initManager(): void {
    this.listen(AdventureCmd.RET_DO_DICE, this.thrown);
    this.listen(AdventureCmd.RET_DICE_NOTICE, this.eventAnswered);
    this.listen(RankCmd.RET_RANK_INFO, this.renderRankInfo);
    this.listen(ItemCmd.UPDATE_WEALTH, this.redraw);
  }

  // ---- how things stand ----

  get adventureInfo(): pbDiceInfo | null {
    return this.info.diceinfo;
  }

  private get dot(): number {
    return this.adventureInfo?.dot ?? 0;
  }

  /** Every throw changes it. */
  private get position(): string {
    // The round is part of it so that the same square on another lap differs: `1 5` is not `2 5`.
    return `${this.adventureInfo?.round} ${this.dot}`;
  }

  private get giftRow(): ActivityDetailTpl | undefined {
    return this.rowsOf(AdventureRows.GIFT)[0];
  }

  protected override get giftPacks(): readonly number[] {
    return this.giftRow?.rmbGift ?? [];
  }

  private get stored(): readonly stDiceEvent[] {
    return this.adventureInfo?.events ?? [];
  }

  /** The pawn stands where a die lies, and a common throw takes that one. */
  private get isFree(): boolean {
    // A status other than 0 means the die here has been used up.
    const lies = boardRows()[this.dot]?.eventType === Square.DICE && this.adventureInfo?.status === 0;
    return lies && !this.view.checkCrazy.selected;
  }

  /** What a throw costs where no die lies. */
  private get price(): AttrEntry {
    // `key1` is the price of a common throw and `key3` that of a crazy one; without a row both are
    // 0.
    const { key1 = 0, key3 = 0 } = this.giftRow ?? {};
    return { type: Number(this.actControlTpl.orther), value: this.view.checkCrazy.selected ? key3 : key1 };
  }

  private get hasLapPrize(): boolean {
    return this.rowsOf(AdventureRows.RWD).some((row) => this.goalOf(row).canGet);
  }

  private get hasStored(): boolean {
    return this.stored.some(({ count }) => count > 0);
  }

  override checkTip(): boolean {
    return hasTaskToClaim(this) || this.hasLapPrize || this.hasStored;
  }

  override infoUpdate(): void {
    // The other windows are fed from here only while the board itself is open.
    if (!this.isOpen) return;
    AdventureTaskManager.getMe().follow(this);
    if (AdventureRwdPanel.getMe().isOpenOrComing) this.showLaps();
    if (AdventureActEvent.getMe().isOpenOrComing) this.showStored();
    // The record that has just come may be the one a throw is waiting for.
    this.goOn();
  }

  // ---- what it shows ----

  override beforeOpen(): boolean {
    return !SysRef.adventureField.openByCombating();
  }

  override initPanel(): void {
    const { view } = this;
    const taps: [Sprite, () => unknown][] = [
      [view.btnRoll, this.doDice],
      [view.btnRwd, this.showLaps],
      [view.btnStoreEvent, this.showStored],
      [view.btnTask, () => AdventureTaskManager.getMe().showFor(this)],
      [view.btnIntro, () => IntroPanel.getMe().showIntro(Text.RULES)],
      [view.btnRank, () => this.giftRow && SysRef.rankManager.reqRankInfo(this.giftRow.rankType)],
      [view.btnShop, () => SysRef.shopManager.openByShopID(Number.parseInt(this.actControlTpl.orther2, 10))],
      [view.btnGift, () => ActGiftManager.getMe().open(this.giftRow?.rmbGift ?? [], this.giftRow?.key2, 'tx_qmlb.png')],
    ];
    for (const [button, act] of taps) {
      button.on('tap', this, (touch: Touch) => {
        // Keeps the tap from reaching the view, where it would cut a walk short.
        touch.stop();
        // The methods in the table are unbound and need their `this` here; the arrow functions
        // ignore it.
        act.call(this);
      });
    }
    view.on('tap', this, this.endWalk);
    view.checkCrazy.on('change', this, this.redraw);
    view.boxCost.Icon.coinType = this.price.type;
    this.initEventRes();
  }

  private initEventRes(): void {
    // The index of a row is the `dot` of its square: row 0 belongs to the child `img0`. A row
    // without such a child is left out.
    const squares = boardRows().flatMap((row, dot) => {
      const { eventType } = row;
      const square = this.view.Path.getChild<Image>(`img${dot}`);
      if (!square) return [];
      square.skin = getGridRes(eventType);
      square.getChild<Image>('event')!.skin = getEventRes(eventType, false);
      square.getChild<EditorImg>('prize')!.resID = getPrizeRes(row);
      // While a throw is on its way or being shown a tap opens nothing. The `dot` goes along so
      // that a distant square opens as a mere preview.
      square.on('tap', this, () => this.isMoving() || this.openEventPanel(eventType, { dot }));
      return square;
    });
    this.pawn = new Pawn(this.view.imgPlayer, squares);
  }

  override renderPanel(): void {
    const { view } = this;
    view.boxCost.setCost(view.boxCost.Icon.held, this.price.value);
    view.imgTipTask.visible = hasTaskToClaim(this);
    this.showFree(view.btnGift);
    view.imgRwd.visible = this.hasLapPrize;
    view.imgEvent.visible = this.hasStored;
    // what the pawn will come upon stays a secret until then
    if (this.throw) return;
    view.boxCost.visible = !this.isFree;
    view.labTurn.text = `第${this.adventureInfo?.round ?? 1}圈`;
    this.pawn!.standOn(this.dot);
  }

  override afterClose(): void {
    // Read before `dropThrow` clears the throw. Closing the board cuts off `goOn`, so prizes not
    // yet shown come up here.
    const prizes = this.throw?.reply.prizes;
    this.dropThrow();
    if (prizes?.length) ItemGetPanel.getMe().showPanel(prizes);
  }

  private showLaps(): void {
    AdventureRwdPanel.getMe().showMe(this.taskInfo, this.rowsOf(AdventureRows.RWD));
  }

  private showStored(): void {
    AdventureActEvent.getMe().showMe(boardRows(), this.stored);
  }

  private renderRankInfo(answer: stQueryRank_Ret): void {
    // The answer may belong to another ranking, or to a question asked from elsewhere, and then it
    // must not open this panel.
    if (!this.isOpen || answer.type !== this.giftRow?.rankType || !this.isWhereAsked(RankCmd.REQ_RANK_INFO)) return;
    const ranks = entriesOf(answer);
    // A player who isn't in the list gets -1, which counts as unranked in the next step.
    const rank = ranks.find(isOwn)?.rank ?? -1;
    const rwd = RankType.getRankRwdByRankType(answer.type, rank > 0);
    const val = this.countOf(this._tpls[0]!);
    AdvRankPanel.getMe().showMe({ type: answer.type, charge: this.info.totalrecharge, rwd, val, rank, ranks });
  }

  /** That of another square is only to be looked at. With `iscraze` it is one that was stored. */
  openEventPanel(type: number, { dot = this.dot, iscraze = false } = {}): void {
    const board = this.adventureInfo;
    const row = boardRows()[dot];
    if (!board || !row || isBlank(type)) return;
    const isHere = dot === this.dot;
    // Three things lock the buttons: the pawn stands elsewhere, the event is settled, or the
    // request to end it is still unanswered.
    const isDone = !isHere || board.status !== 0 || this.isEnding;
    // A stored event has its own data, `crazyce` or `crazygoods`, and ignores `isDone`, which
    // speaks of the square: a stored battle is open to fight, and a stored shop is done when all
    // its goods are bought, or when it has none. A shop on a distant square gets no goods, as the
    // record holds only those of the current one.
    if (type === Square.BATTLE) {
      AdventureBattleManager.getMe().showMe(iscraze ? board.crazyce : board.commonce, !iscraze && isDone, iscraze);
    } else if (type !== Square.SHOP) AdventureEventPanel.getMe().showMe(row, isDone);
    else if (!iscraze) AdventureShopManager.getMe().showMe(isHere ? board.commongoods : undefined, isDone, false);
    else
      AdventureShopManager.getMe().showMe(
        board.crazygoods,
        board.crazygoods.every(({ bBuy }) => bBuy),
        true,
      );
  }

  // ---- a throw ----

  private isMoving(): boolean {
    // The unanswered request counts as well, or a second tap before the reply would throw twice.
    return this.throw !== undefined || this.isOnItsWay(AdventureCmd.REQ_DO_DICE);
  }

  private doDice(): void {
    this.passBy();
    const iscraze = this.view.checkCrazy.selected;
    // Nothing is lost by leaving a blank square, a settled event or one whose end has been
    // requested, so these need no confirmation.
    const isSettled =
      isBlank(boardRows()[this.dot]?.eventType ?? Square.NONE) || this.adventureInfo?.status === 1 || this.isEnding;
    // The order matters: a free throw must come before the check of the price, and a shortage
    // before the question whether to give up the event.
    if (this.isMoving()) SendMsgTools.msgByID(Text.STILL_MOVING);
    else if (this.isFree) this.reqThrow(iscraze);
    // nobody has to give up an event first to hear it
    else if (tellShortage([this.price])) return;
    else if (isSettled) this.reqThrow(iscraze);
    else MessageBox.showMsg(StrTools.toStr(Text.GIVE_UP_EVENT), () => this.reqThrow(iscraze));
  }

  reqThrow(iscraze: boolean): void {
    // The position is noted only if the request went out. `goOn` compares with it to see whether
    // the record has moved on.
    if (!this.isMoving() && this.request(AdventureCmd.REQ_DO_DICE, { iscraze })) this.thrownFrom = this.position;
  }

  private thrown(reply: pbDoDice): void {
    SendMsgTools.msgByOper(AdventureCmd.RET_DO_DICE, reply.code);
    if (reply.code !== ThrowCode.DONE) return;
    // With the board closed there is nothing to animate, so the prizes are shown at once and no
    // throw is kept.
    if (!this.isOpen) {
      if (reply.prizes.length) ItemGetPanel.getMe().showPanel(reply.prizes);
      return;
    }
    // Clears what is left of an earlier throw, so that its effect, timer and hold don't outlive
    // it.
    this.dropThrow();
    const { boxEff, Path, imgDie } = this.view;
    const effect = reply.iscraze
      ? ResGetTools.playSkEffect(boxEff, Effect.CRAZY_DICE, 'texiao')
      : ResGetTools.playSkEffect(boxEff, Effect.DIE, `texiao${reply.dot}`);
    this.throw = { reply, effect, stage: 'rolling' };
    // Let go again in `dropThrow`. The squares are locked until then too, as a tap on one would
    // open a window over the throw.
    wealthShown.hold(this);
    Path.mouseEnabled = imgDie.visible = false;
    clock.once(ROLL, this, this.endRoll);
  }

  private endRoll(): void {
    // The throw is still there, because `dropThrow` cancels this timer.
    const shown = this.throw!;
    // A tap during the roll may have set `ended` already, and that must not be turned back.
    if (shown.stage === 'rolling') shown.stage = shown.reply.iscraze ? 'ended' : 'rolled';
    this.showDie(shown.reply);
    this.goOn();
  }

  /** It lies as it has fallen until the next throw. */
  private showDie({ iscraze, dot }: pbDoDice): void {
    const { imgDie } = this.view;
    // A crazy throw has no single number to show, so the picture stays as it was.
    if (!iscraze) imgDie.skin = getDieRes(dot);
    imgDie.visible = true;
  }

  /** The pawn has arrived, or the player doesn't care to watch. */
  private endWalk(): void {
    if (this.throw) this.throw.stage = 'ended';
    this.goOn();
  }

  private goOn(): void {
    const shown = this.throw;
    // An unchanged position means the record hasn't come. Thrown from `1 5` with a 3, the pawn
    // waits here until the record says, for example, `1 8`; then `infoUpdate` calls again.
    if (!shown || this.position === this.thrownFrom) return;
    if (shown.stage === 'rolled') {
      // Set before the walk begins, so that records arriving meanwhile don't start it a second
      // time.
      shown.stage = 'walking';
      this.pawn!.walk(this.dot, shown.reply.dot, () => this.endWalk());
    } else if (shown.stage === 'ended') {
      // Must come before the redraw, since `renderPanel` leaves out the cost, the lap and the pawn
      // while a throw is set.
      this.dropThrow();
      this.redraw();
      // The event waits until the prizes are closed, so that the two windows don't cover each
      // other.
      const onClose = () => this.meet();
      if (shown.reply.prizes.length) ItemGetPanel.getMe().showPanel(shown.reply.prizes, { onClose });
      else onClose();
    }
  }

  /** What waits on his square comes up once nothing else lies before the player. */
  private meet(): void {
    const { eventtype = Square.NONE, status } = this.adventureInfo ?? {};
    // Checked anew at each attempt, as the board may have been closed or the event settled in the
    // meantime.
    if (!this.isOpen || status || this.isEnding || ItemGetPanel.getMe().keepsWaiting(this, this.meet)) return;
    // If the player has gone elsewhere since the throw, it tries again after `LOOK` instead of
    // opening over what he does there.
    if (this.isWhereAsked(AdventureCmd.REQ_DO_DICE)) this.openEventPanel(eventtype);
    else clock.once(LOOK, this, this.meet);
  }

  /** Who goes on isn't held up by what still waited for him here, or was about to open. */
  private passBy(): void {
    // Without this a `meet` still being retried could open the old event during the next throw.
    clock.cancel(this, this.meet);
    const events = [AdventureEventPanel.getMe(), AdventureShopManager.getMe(), AdventureBattleManager.getMe()];
    for (const event of events) event.closeMe();
  }

  private dropThrow(): void {
    // Callers needn't know whether a throw is being shown; a second call does nothing.
    if (!this.throw) return;
    this.throw.effect?.destroy();
    this.showDie(this.throw.reply);
    this.throw = undefined;
    wealthShown.letGo(this);
    clock.cancel(this, this.endRoll);
    // Puts the pawn where the record says, even if its walk was cut short or never began.
    this.pawn!.standOn(this.dot);
    this.view.Path.mouseEnabled = true;
  }

  // ---- an event ----

  /** The player has dealt with the event of this square, and the server is about to say so. */
  private get isEnding(): boolean {
    // Matches just the end of an event on the board; ending a stored one leaves the square as it
    // is.
    return this.isOnItsWay(AdventureCmd.REQ_DICE_NOTICE, { opt: DiceOpt.END, iscraze: false });
  }

  reqEvent(eventtype: number, iscraze: boolean, opt: number, i64id: Id = 0): void {
    this.request(AdventureCmd.REQ_DICE_NOTICE, { eventtype, iscraze, opt, i64id });
  }

  private eventAnswered({ code, opt, eventtype, iscraze }: pbDiceNotice): void {
    SendMsgTools.msgByOper(AdventureCmd.RET_DICE_NOTICE, code);
    // An activated event opens if the player is still where he asked for it, and a purchase
    // redraws the shop if that is still open. After `END` and `FIGHT` nothing is opened.
    const goesOn =
      opt === DiceOpt.ACTIVATE
        ? this.isWhereAsked(AdventureCmd.REQ_DICE_NOTICE)
        : opt === DiceOpt.BUY && AdventureShopManager.getMe().isOpen;
    if (code === NoticeCode.DONE && goesOn && this.isOpen) this.openEventPanel(eventtype, { iscraze });
  }
}

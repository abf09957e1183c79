/*
 * Runs the card flip: choosing a big prize, paying to turn cards, and moving on once the prize is
 * found. Everything shown derives from `flips`, the record in `info`, while `FlipBoard` holds only
 * what is moving and whether taps count. A choice leads to `prizeChosen` and the shuffle, a tapped
 * card through `askToFlip` to `flipped`, and a new round to `roundBegun`. These handlers read the
 * record after it has changed, so it must be up to date before they run. After the board has
 * moved, `renderBigPrize` brings the prize and its buttons into line.
 */
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { fanpaihuodong1UI } from '#ui/fanpaihuodong1UI';
import { ItemGetPanel } from '../../item/ItemGetPanel.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { MessageBox } from '../../Others/MessageBox.ts';
import { genType } from '../../redDot/RDType.ts';
import { CoinIcon } from '../../shop/CoinIcon.ts';
import { CoinType } from '../../shop/CoinType.ts';
import { tellShortage } from '../../shop/money.ts';
import type { Drawn } from '../../summon/drawing.ts';
import { SItemTips } from '../../tips/SItemTips.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import { byUrgency, type Goal, goalAt } from '../activityRules.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { FlipBoard } from './FlipBoard.ts';
import { type FlipState, foundCard, isEnterNextRound, roundRow } from './flipRules.ts';
import { ChooseCode, FlipCode, FlipRow, NextRoundCode, OptionFanPaiCmd } from './OptionFanPaiCmd.ts';
import { isMutedToday, OptionFanPaiMessageBox } from './OptionFanPaiMessageBox.ts';
import { OptionFanPaiPanel } from './OptionFanPaiPanel.ts';
import { OptionFanPaiTpl } from './OptionFanPaiTpl.ts';

const Text = {
  TITLE: 983,
  REALLY_FLIP: 1343,
  FOUND: 1344,
  HELP: 1349,
  MOVE_ON: 1382,
  FOUND_LAST: 1383,
} as const;
const Tab = { BOARD: 0, TASKS: 1 } as const;
/** In ms: how long the board is seen before it is shuffled, by somebody who was looking at his tasks. */
const FIRST_LOOK = 500;

const { REQ_TURNCARD_CHOOSE, REQ_TURNCARD_LOTTERY, REQ_TURNCARD_NEXTROUND } = OptionFanPaiCmd;
/**
 * Stands in while there is no record. Its `prizeid` of 0 also makes `FlipBoard.show` lay the
 * prizes open, which `playFanPaiAni` relies on.
 */
const UNTOUCHED: FlipState = { round: 1, prizeround: 0, prizeid: 0, prizecount: 0, prizes: [], grandprizes: [] };

/**
 * The card flip: the player chooses a big prize, and turns cards until he finds it. The record of each step comes before its
 * result, so the board is drawn from the record when it opens, and moved by the results from then on.
 */
export class OptionFanPai extends ActivityImpl<fanpaihuodong1UI> {
  private board!: FlipBoard;

  constructor(id: number, frame: ActFrameManager) {
    super(fanpaihuodong1UI, id, frame, { atlas: 'fuyin.json' });
  }

  override initManager(): void {
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.redraw);
    this.onResult(REQ_TURNCARD_CHOOSE, ChooseCode.ER_SUCC, this.prizeChosen);
    // Both kinds of win share one handler, which tells them apart by `dwRet`.
    this.onResult(REQ_TURNCARD_LOTTERY, [FlipCode.ER_SUCC_NORMAL, FlipCode.ER_SUCC_GRAND], this.flipped);
    this.onResult(REQ_TURNCARD_NEXTROUND, NextRoundCode.ER_SUCC, this.roundBegun);
  }

  // ---- how things stand ----

  private get flips(): FlipState {
    return this.info.turncardinfo ?? UNTOUCHED;
  }

  private get rows(): readonly OptionFanPaiTpl[] {
    return OptionFanPaiTpl.all;
  }

  private get row(): OptionFanPaiTpl {
    // Follows the round in the record, so in `roundBegun` it already gives the prizes and the
    // price of the new round.
    return roundRow(this.rows, this.flips.round);
  }

  private get bigPrize(): Drawn | undefined {
    const { prizeid, prizecount } = this.flips;
    return prizeid ? { dwBaseId: prizeid, dwCount: prizecount } : undefined;
  }

  private get hasNextRound(): boolean {
    return isEnterNextRound(this.rows, this.flips);
  }

  /** Those that the server counts. */
  private get tasks(): Goal[] {
    // A row without an entry in the record yields an empty list and drops out. The result is a new
    // array, so sorting it in place leaves the table rows alone.
    const goals = this.rowsOf(FlipRow.TASK).flatMap((row) => {
      const task = this.info.turncardinfo?.tasks.find(({ subid }) => subid === row.subID);
      return task ? goalAt(row, Number(task.count), this.isAwarded(row.subID)) : [];
    });
    return goals.sort(byUrgency);
  }

  override get rdType(): readonly number[] {
    return [genType(this.actType, 0)];
  }

  protected override get giftPacks(): readonly number[] {
    return this.rowsOf(FlipRow.GIFT).at(-1)?.rmbGift ?? [];
  }

  override checkTip(): boolean {
    return this.tasks.some(({ canGet }) => canGet);
  }

  override infoUpdate(): void {
    // The choice window keeps a state of its own, so each update is passed on to it.
    OptionFanPaiPanel.getMe().follow(this.flips);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.board = new FlipBoard(view);
    // `lock` is the back of a card and is visible only while the card lies face down, so open
    // cards offer nothing to tap.
    for (const [i, card] of this.board.cards.entries()) card.lock.on('tap', this, () => this.askToFlip(i));
    for (const control of [view.imgBigRwd, view.boxBigPrize, view.btnChange])
      control.on('tap', this, this.openSelectPanel);
    view.imgAni.on('tap', this, () => {
      if (!this.hasNextRound) this.openSelectPanel();
      else
        MessageBox.showMsg(
          StrTools.formatHTMLById(Text.MOVE_ON),
          () => this.moveOn(),
          null,
          StrTools.toStr(Text.TITLE),
        );
    });
    view.boxCost.on('tap', this, () => SItemTips.showTips({ dwBaseId: this.row.costItem.dwBaseId }));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnItemOutput.on('tap', this, this.openGifts);
    view.tabFanPai.selectedIndex = Tab.BOARD;
    view.tabFanPai.on('change', this, () => {
      view.listTask.scrollTo(0);
      this.redraw();
    });
  }

  override preOpen(): void {
    // `show` hides `imgMove` on its way through `stop`, so `renderBigPrize` has to come second: it
    // makes a prize that was already found visible again.
    this.board.show(this.flips, this.row.normalRwds);
    this.renderBigPrize();
  }

  override afterClose(): void {
    // Cancels timers and tweens, so that no shuffle goes on behind a closed window or calls back
    // later.
    this.board.stop();
  }

  override renderPanel(): void {
    const { view } = this;
    const { dwBaseId, dwCount } = this.row.costItem;
    const showsBoard = view.tabFanPai.selectedIndex === Tab.BOARD;
    view.boxFanPai.visible = view.boxCost.visible = view.labDesc.visible = view.hbox.visible = showsBoard;
    view.boxTask.visible = !showsBoard;
    if (!showsBoard) view.listTask.array = this.tasks;
    view.imgTaskDot.visible = this.checkTip();
    this.showFree(view.btnItemOutput);
    view.labLoop.text = `第${StrTools.uint2Chinese(this.flips.round)}轮`;
    for (const icon of [view.imgIcon, view.imgItem]) icon.getScript(CoinIcon)!.itemID = dwBaseId;
    view.labCnt.text = StrTools.getCurrencyStr(CoinType.getItemNum(dwBaseId));
    view.labPrice.text = dwCount;
  }

  /** Once it is found it can't be changed any more, and its card leads on. */
  private renderBigPrize(): void {
    const { view, bigPrize } = this;
    const found = foundCard(this.flips);
    view.boxBigPrize.visible = !bigPrize;
    // Also hidden while the cards move. The callback in `playFanPaiAni` therefore draws this again
    // after the shuffle, when the board is unlocked.
    view.btnChange.visible = bigPrize !== undefined && !found && !this.board.locked;
    view.boxChosen.dataSource = found ? null : bigPrize;
    view.imgWon.visible = found !== undefined;
    if (found) view.labDesc.text = this.hasNextRound ? '点大奖那张牌，进入下一轮' : '本期的大奖都已找到';
    else view.labDesc.text = bigPrize ? '翻到它，大奖就归你' : '先选一件本轮的大奖';
    this.board.mark(found?.order);
    if (found) Object.assign(view.imgMove, { visible: true, dataSource: bigPrize });
  }

  private openSelectPanel(): void {
    OptionFanPaiPanel.getMe().open(this.rows, this.flips);
  }

  private openGifts(): void {
    const row = this.rowsOf(FlipRow.GIFT).at(-1);
    if (row) ActGiftManager.getMe().open(row.rmbGift, row.key2, 'img_tllb.png');
  }

  // ---- a round, step by step ----

  private prizeChosen(): void {
    const { bigPrize } = this;
    // A closed window needs nothing here, since `preOpen` draws the board from the record.
    if (!this.isOpen || !bigPrize) return;
    // Only the first choice of a round finds the cards face up. Changing the prize later leaves
    // the cards as they lie and renews only the display of the prize.
    if (this.board.isFaceUp) this.playFanPaiAni(bigPrize);
    this.renderBigPrize();
  }

  /**
   * By now the record names a prize, and showing it would lay the cards face down at once.
   * `UNTOUCHED` shows them open first, so that there is something to shuffle.
   */
  private playFanPaiAni(prize: Drawn): void {
    const { tabFanPai } = this.view;
    // Has to be read before the tab is switched below: 0 ms for somebody on the board, 500 ms for
    // somebody on the tasks.
    const wait = tabFanPai.selectedIndex === Tab.BOARD ? 0 : FIRST_LOOK;
    tabFanPai.selectedIndex = Tab.BOARD;
    // the choice may have come while the round was still being dealt
    this.board.show(UNTOUCHED, this.row.normalRwds);
    this.board.shuffle(prize, wait, () => this.renderBigPrize());
  }

  private askToFlip(id: number): void {
    const flip = () => {
      // This may run long after the tap, when the question is answered, so window and board are
      // checked once more.
      if (this.isOpen && !this.board.locked) this.request(REQ_TURNCARD_LOTTERY, { id });
    };
    // the card before may be this one, or the big prize, after which he wants no other
    if (this.isOnItsWay(REQ_TURNCARD_LOTTERY)) return;
    // The order matters: a card that was already flipped ends this quietly, and a shortage is told
    // only for one that could still be turned.
    if (this.flips.prizes.some(({ order }) => order === id) || tellShortage([this.row.costItem])) return;
    if (isMutedToday('OptionFanPai')) flip();
    else {
      const { baseInfo, dwCount } = this.row.costItem;
      OptionFanPaiMessageBox.getMe().open({
        desc: StrTools.formatHTMLById(Text.REALLY_FLIP),
        icon: baseInfo.icon || '',
        num: dwCount,
        isTips: true,
        funDesc: 'OptionFanPai',
        fun: flip,
      });
    }
  }

  private flipped({ dwRet, p1, p2, p3 }: OperResult): void {
    if (!p1) return;
    const drawn = { dwBaseId: Number(p1), dwCount: p2 };
    // who has left meanwhile is told of it all the same
    if (!this.isOpen) {
      ItemGetPanel.getMe().showPanel([drawn]);
      return;
    }
    // `p3` is the index of the card, the same number that was sent as `id`.
    this.board.flip(p3, drawn);
    // An ordinary prize is done with the flip; what follows is for the big one.
    if (dwRet !== FlipCode.ER_SUCC_GRAND) return;
    this.renderBigPrize();
    const text = StrTools.formatHTMLById(this.hasNextRound ? Text.FOUND : Text.FOUND_LAST);
    MessageBox.showNews(text, () => this.moveOn(), StrTools.toStr(Text.TITLE));
  }

  private moveOn(): void {
    // The message may be answered after the window was closed.
    if (!this.isOpen) return;
    // After the last round there is nothing to request, and the choice window opens instead.
    if (this.hasNextRound) this.request(REQ_TURNCARD_NEXTROUND, {});
    else this.openSelectPanel();
  }

  private roundBegun(): void {
    // Stands before the check for an open window, because a choice from the old round must go even
    // if nobody is looking.
    OptionFanPaiPanel.getMe().clearCheckState();
    if (!this.isOpen) return;
    // `deal` locks the board and hides `imgMove`, so the big prize is drawn after it.
    this.board.deal(this.row.normalRwds);
    this.renderBigPrize();
  }
}

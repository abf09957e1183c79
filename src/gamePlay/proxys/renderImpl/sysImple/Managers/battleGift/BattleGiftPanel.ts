/*
 * Runs a draw from the tap to the list of prizes. sendDraw asks, takeAnswer reads the result,
 * runLight sends the light round the board, and reveal ends the draw on every path, also when it
 * is refused or the panel closes. Meanwhile `isDrawing` keeps renderPanel from touching the board,
 * `withheld` keeps the prizes, and a hold on wealthShown keeps the amounts on labels as they were.
 * What isn't part of a draw is read afresh from `info` at each render.
 */
import { clock, stopTweens, tween } from '#engine';
import type { pbTaoFaZengLiOperate, stTaoFaZengLiPrizeType } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { taofazengliUI } from '#ui/taofazengliUI';
import { ActGiftManager } from '../activity/ActGiftManager.ts';
import type { ActFrameManager } from '../activity/base/ActFrameManager.ts';
import { ActivityImpl } from '../activity/base/ActivityImpl.ts';
import { wealthShown } from '../bag/amounts.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { CoinType } from '../shop/CoinType.ts';
import { tellShortage } from '../shop/money.ts';
import { BattleGiftCmd, BattleGiftCode, commandOf } from './BattleGiftCmd.ts';
import type { BattleGiftPlace } from './BattleGiftPlace.ts';
import { BattleGiftPreviewPanel } from './BattleGiftPreviewPanel.ts';
import { BattleRwdPanel } from './BattleRwdPanel.ts';
import { BattleGiftRow, bandAt, bandsOf, PrizeType, placeOf, priceOf } from './battleGiftRules.ts';
import { boardOf, nextHeroText } from './battleGiftView.ts';
import { RoundChests } from './RoundChests.ts';

const Text = { AGAIN: 169, HELP: 1606 } as const;
/** The parameter with the amount of its currency from which the dot is lit. */
const DOT_FROM = 947;
const RUN = { laps: 3, ms: 1500 };
const DRAWER = { edge: 750, ms: 300 };

type Drawn = stTaoFaZengLiPrizeType[];

/** A board of a grand prize and nine that the player chooses. Each draw wins one of them, and the grand prize ends the round. */
export class BattleGiftPanel extends ActivityImpl<taofazengliUI> {
  private readonly cmd: ReturnType<typeof commandOf>;
  private places: readonly BattleGiftPlace[] = [];
  private chests!: RoundChests;
  /** From the request until the light has stopped: the board stays as it was. */
  private isDrawing = false;
  /** What was won, while the light runs. */
  private withheld?: Drawn;
  /**
   * An object only so that the tween has a number to count up; lightUp turns it into a place.
   */
  private readonly light = { steps: 0 };
  private showDesc = false;

  constructor(id: number, frame: ActFrameManager) {
    super(taofazengliUI, id, frame);
    this.cmd = commandOf(id);
  }

  // ---- what it knows ----

  override initManager(): void {
    this.listen(this.cmd, this.takeAnswer);
    this.listen(ItemCmd.UPDATE_WEALTH, () => {
      this.refreshTip();
      if (this.isOpen) this.view.boxCost.refreshCost();
    });
  }

  private get round(): number {
    return this.info.taofadraw?.round ?? 1;
  }

  /**
   * A round that no band covers gets an empty cost, and no draws are assumed until the server has
   * told of some.
   */
  private get price(): { type: number; value: number } {
    return priceOf(bandAt(bandsOf(this.actType), this.round) ?? { cost: [] }, this.info.taofadraw?.drawCount ?? 0);
  }

  /** Whether all places of the board have their prizes, so that he can draw. */
  private get isFilled(): boolean {
    return boardOf(this.info.taofadraw).every((prize) => prize !== undefined);
  }

  private get chestGoals() {
    return this.rowsOf(BattleGiftRow.RWD).map((row) => this.goalOf(row));
  }

  override checkTip(): boolean {
    if (this.chestGoals.some(({ canGet }) => canGet)) return true;
    // Enough currency lights the dot only while `_uiInited` is unset; a chest that can be opened
    // lights it at any time.
    return !this._uiInited && CoinType.getCoinNum(this.price.type) >= this.getGpV(DOT_FROM);
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    this.places = [
      view.ctn0,
      view.ctn1,
      view.ctn2,
      view.ctn3,
      view.ctn4,
      view.ctn5,
      view.ctn6,
      view.ctn7,
      view.ctn8,
      view.ctn9,
    ];
    // Place 0 is the fixed one and gets no tap handler; the other nine open the choice of prizes.
    view.ctn0.isFixed = true;
    for (const place of this.places.slice(1)) place.on('tap', this, this.openRwdPanel);
    this.chests = new RoundChests(view);
    view.btnOper.on('tap', this, this.sendDraw);
    view.btnShowDesc.on('tap', this, this.toggleDesc);
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    view.btnPreview.on('tap', this, () => BattleGiftPreviewPanel.getMe().showMe(this.actType, this.round));
    view.btnRwd.on('tap', this, this.openGift);
    this.refreshTip();
  }

  override renderPanel(): void {
    if (this.isDrawing) return;
    const { view, round } = this;
    const { taofadraw } = this.info;
    const last = taofadraw?.lastDraw;
    view.labTitle.text = this.actControlTpl.name;
    view.labRound.text = `第${round}轮`;
    view.labDesc.text = nextHeroText(this.actType, round);
    // The position in boardOf is the index in `places`, so both must keep the same order.
    for (const [i, prize] of boardOf(taofadraw).entries()) this.places[i]!.dataSource = prize;
    this.lightUp(last?.itemid ? placeOf(last.itemid, last.itemcount) : undefined);
    view.boxCost.setItem(this.price, true);
    view.btnOper.gray = view.labFill.visible = !this.isFilled;
    this.chests.show(this.chestGoals, round - 1);
  }

  private lightUp(index?: number): void {
    // Without an index this looks up -1, which finds no place, and both lights are hidden.
    const place = this.places[index ?? -1];
    for (const light of [this.view.imgLight, this.view.imgLight1]) {
      light.visible = place !== undefined;
      if (place) light.pos(place.x + place.width / 2, place.y + place.height / 2);
    }
  }

  private toggleDesc(): void {
    const { boxDesc, btnShowDesc } = this.view;
    this.showDesc = !this.showDesc;
    // The box must be visible before it slides in. The button is off until settleDrawer, so that a
    // second tap can't turn `showDesc` round in mid-slide.
    boxDesc.visible = true;
    btnShowDesc.mouseEnabled = false;
    tween(boxDesc, { x: this.drawerX }, DRAWER.ms, { onDone: () => this.settleDrawer() });
  }

  private get drawerX(): number {
    // With a box 300 wide, x is 450 when open and 750 when shut.
    return DRAWER.edge - (this.showDesc ? this.view.boxDesc.width : 0);
  }

  private settleDrawer(): void {
    const { boxDesc, btnShowDesc, imgJT } = this.view;
    boxDesc.x = this.drawerX;
    boxDesc.visible = this.showDesc;
    btnShowDesc.mouseEnabled = true;
    imgJT.scaleX = this.showDesc ? 1 : -1;
  }

  override afterClose(): void {
    this.showDesc = false;
    stopTweens(this.view.boxDesc);
    // Settled by hand, so that a slide cut short leaves neither the box halfway nor the button
    // off.
    this.settleDrawer();
    this.chests.hideContents();
    // Closing ends a draw at once. If its answer is still to come, runLight finds the panel closed
    // and reveals the prizes without a run.
    this.reveal();
  }

  private openGift(): void {
    const [row] = this.rowsOf(BattleGiftRow.GIFT);
    if (row) ActGiftManager.getMe().open(row.rmbGift, row.key2);
  }

  openRwdPanel(): void {
    // The grand prize at index 0 is left out, as it isn't the player's to choose.
    if (!this.isDrawing) BattleRwdPanel.getMe().showMe(this.actType, this.round, boardOf(this.info.taofadraw).slice(1));
  }

  // ---- a draw ----

  sendDraw(): void {
    // the board shows what it is drawn from
    if (this.isOnItsWay(this.cmd, { operate: BattleGiftCmd.E_OPERATE_SELECTPRIZE })) return;
    // A shortage is told only for a full board. With places empty the request still goes out, and
    // takeAnswer passes the result code on as a message.
    if (this.isDrawing || (this.isFilled && tellShortage([this.price]))) return;
    const afterAnswer = () => clock.later(this, this.endUnlessWon);
    // a draw that will be refused keeps nobody from choosing what is missing
    this.isDrawing =
      this.request(this.cmd, { operate: BattleGiftCmd.E_OPERATE_DRAW }, [], afterAnswer) && this.isFilled;
    // the diamonds that he wins aren't told before the light stops
    if (this.isDrawing) wealthShown.hold(this);
  }

  /** It was refused, or never answered. */
  private endUnlessWon(): void {
    // With prizes withheld the light is still running, and its end calls reveal.
    if (!this.withheld) this.reveal();
  }

  private takeAnswer({ operate, ret, drawprize }: pbTaoFaZengLiOperate): void {
    SendMsgTools.msgByOper(this.cmd, ret);
    // Answers to the other operations need no more than their message.
    if (operate !== BattleGiftCmd.E_OPERATE_DRAW) return;
    if (ret === BattleGiftCode.ER_SUCC) this.runLight(drawprize);
    else if (ret === BattleGiftCode.ER_NOBase)
      this.sendRpcNotice(this.cmd, { operate: BattleGiftCmd.E_OPERATE_ENTERNEXTROUND });
  }

  private runLight(drawn: Drawn): void {
    this.withheld = drawn;
    if (!this.isOpen || this.view.skipAni.selected) {
      this.reveal();
      return;
    }
    // Only a draw of a single group has a place to stop at; otherwise the target is that of
    // PrizeType.FIX with index 0.
    const [{ type = PrizeType.FIX, prize = [] } = {}] = drawn.length === 1 ? drawn : [];
    const target = placeOf(type, prize[0]?.index ?? 0);
    const { length } = this.places;
    // Set again because closing the panel may have cleared it since the request; without it a
    // render would move the light during the run.
    this.isDrawing = true;
    this.light.steps = 0;
    // For place 4 of 10 the count runs to 3 * 10 + 4 = 34, and 34 % 10 stops the light at 4 after
    // three full laps.
    tween(this.light, { steps: RUN.laps * length + target }, RUN.ms, {
      onStep: () => this.lightUp(Math.floor(this.light.steps) % length),
      onDone: () => this.reveal(),
    });
  }

  /** Ends the draw, and shows what it has won: also to who has left meanwhile. */
  private reveal(): void {
    // Taken before `withheld` is cleared, so a further call finds nothing won and opens no second
    // list.
    const won = this.withheld?.flatMap(({ prize }) => prize.flatMap((one) => one.prize ?? []));
    this.withheld = undefined;
    this.isDrawing = false;
    wealthShown.letGo(this);
    stopTweens(this.light);
    // Comes after `isDrawing` is cleared, since renderPanel returns early while it is set.
    this.redraw();
    // Another draw is offered only on an open panel with a full board, at the price that `info`
    // gives by now.
    const goesOn = this.isOpen && this.isFilled;
    const again = goesOn ? { label: StrTools.toStr(Text.AGAIN, [1]), run: () => this.sendDraw() } : undefined;
    const cost = goesOn ? { id: this.price.type, price: this.price.value } : undefined;
    if (won?.length) ItemGetPanel.getMe().showPanel(won, { again, cost });
  }
}

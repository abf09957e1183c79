/*
 * Runs the divination page on the state that the server last reported: the rung, the luck bought
 * and whether a draw is free. A single draw or a run of ten goes through divine; takeAnswer lets
 * the fate fly onto the arc, and its landing asks for the next draw or ends the run. Drawing all
 * at once is one request, and its fates appear in a separate panel. While a run lasts, left locks
 * the controls, and isFlying keeps the end of a request from ending a run that a landing will
 * carry on.
 */
import { clock } from '#engine';
import type { pbDivineOptRet, pbDivineTempPack } from '#game/kyr/netconnection/command';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import type { AttrEntry } from '#game/resource/pattern/attrLists';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { yunshi1UI } from '#ui/yunshi1UI';
import { MyLogicData } from '../../../MyLogicData.ts';
import { SysRef } from '../../SysRef.ts';
import { itemOf } from '../card/backItems.ts';
import { FuncOpenManager } from '../funcOpen/FuncOpenManager.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import type { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { CoinType } from '../shop/CoinType.ts';
import { nameOf, tellShortage } from '../shop/money.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { DivineTipPanel } from './DivineTipPanel.ts';
import { FateArc } from './FateArc.ts';
import { DivineAct, DivineCmd, DivineCode, FateParam } from './FateCmd.ts';
import { FateDot, FatePage, FateTab, hasVipOf } from './FatePage.ts';
import { luckyRung, recipes, rungs } from './fateRules.ts';

const MAX_SIZE = 10;
const Text = { FREE: 15, NOTHING_DRAWN: 33, VIP_TOO_LOW: 191, HELP: 276, SPENT: 1586, LOCAL_DESC: 2 } as const;
/** Where on a diviner what he has drawn sets out. */
const HAND = { x: 75, y: 60 };
/**
 * The results of a divination that went through; an answer with one of these may still hold no
 * fate.
 */
const DREW: readonly number[] = [DivineCode.CLIMBED, DivineCode.STAYED, DivineCode.SUPER_DONE];

/** Divination: the player asks the diviner on whose rung he stands, gets a fate, and may climb to a better one. */
export class DivineManager extends FatePage<yunshi1UI> {
  /**
   * Used both as a place in rungs() and in the list, and as the value compared with the ids of the
   * rungs, so ids and places have to agree.
   */
  private rung = 0;
  private luckUsed = 0;
  private isFree = false;
  /** The extent of what a server keeps for the player before it goes into his bag. */
  bagLength = 0;
  /** How many answers a run of ten still waits for; the next is asked for when a fate has landed. */
  private left = 0;
  /**
   * Set from the start of a flight to its landing; endRunUnlessFlying relies on it.
   */
  private isFlying = false;
  private arc!: FateArc;

  constructor() {
    super(yunshi1UI, FateTab.DIVINE, { forToday: true });
  }

  override initManager(): void {
    this.listen(DivineCmd.MSG_BAG_INFO, this.takeState);
    this.listen(DivineCmd.RET_DIVINATE, this.takeAnswer);
    // The dot depends on whether the function is open, and some buttons on the VIP level, so each
    // of these messages rechecks both.
    this.listen([UINotice.FUNC_CONDITION_INITED, UINotice.PLAYER_LEVEL_CHANGE, UINotice.VIP_LEV_CHANGE], this.checkTip);
    this.listen(ItemCmd.UPDATE_WEALTH, this.redraw);
    FuncOpenManager.bindGuideOtherCond(FunID.FATE, () => this.isFree);
    RDBinder.watch(this, FateDot.DIVINE, () => this.isFree && SysRef.funcopenManager.sysAvailable(FunID.FATE));
  }

  checkTip(): void {
    RDBinder.recheck(this);
    this.redraw();
  }

  // ---- what it hears ----

  private takeState({ curdivineindex, items, ntimestoday, freenum }: pbDivineTempPack): void {
    this.rung = curdivineindex;
    this.luckUsed = ntimestoday;
    // A freenum of 0 means that the free draw is still to be had.
    this.isFree = !freenum;
    // The highest position plus one, not the number of items: positions 0 and 4 give 5. The
    // leading 0 covers an empty list, for which Math.max would give -Infinity.
    this.bagLength = Math.max(0, ...items.map(({ pos }) => pos + 1));
    this.checkTip();
  }

  private takeAnswer(answer: pbDivineOptRet): void {
    const { errcode, fates, opttype } = answer;
    const drew = DREW.includes(errcode);
    this.checkTip();
    // Success without a fate has a message of its own and leaves rung and isFree as they are.
    // Nothing flies, so a run ends here too.
    if (drew && !fates.length) {
      SendMsgTools.msgByID(Text.NOTHING_DRAWN, [nameOf(Coin.EXPERIENCE)]);
      return;
    }
    SendMsgTools.msgByOper(DivineCmd.RET_DIVINATE, errcode);
    if (drew) {
      this.isFree = false;
      if (opttype === DivineAct.CRAZY) this.showAll(answer);
      else if (this.isOpen) this.fly(fates[0]!);
      // Comes after fly, which looks up the cell of the old rung: the fate sets out from the
      // diviner who drew it, not from the one just climbed to.
      this.rung = answer.curdivineindex;
    } else if (errcode === DivineCode.LUCKY) {
      // Counted here so that the next offer already knows of this purchase.
      this.luckUsed++;
      this.rung = answer.curdivineindex;
      DivineTipPanel.getMe().closeMe();
    } else if (errcode === DivineCode.BAG_FULL && this.isWhereAsked(DivineCmd.REQ_DIVINATE)) SysRef.fateBagMan.openMe();
  }

  private fly(fateId: number): void {
    const { listDivine } = this.view;
    this.isFlying = true;
    SysRef.soundCtrl.playEffectSound(EventSoundRes.ITEM_GOT);
    // If the list has no cell for the rung, the flight starts from the list itself.
    this.arc.add(fateId, (listDivine.getCell(this.rung) ?? listDivine).toGlobal(HAND), () => {
      this.isFlying = false;
      // With left at 10 the landing asks again with 9, and so on; at 1 the tenth fate has landed.
      // A single draw has 0 and ends at once.
      if (this.left > 1) this.divine(this.left - 1);
      else this.endRun();
    });
  }

  private showAll({ fates, cost }: pbDivineOptRet): void {
    const items = fates.map((id) => itemOf(id, 1, { level: 1 }));
    // Best quality first, and within a quality by id, which puts equal fates side by side.
    items.sort((a, b) => b.baseInfo!.quality - a.baseInfo!.quality || a.dwBaseId - b.dwBaseId);
    const tipsCost = { coinId: Coin.EXPERIENCE, coinCnt: Number(cost), descId: Text.SPENT, parm: [fates.length] };
    ItemGetPanel.getMe().showPanel(items, { tipsCost });
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    const { checkTen, checkCrazy } = view;
    this.arc = new FateArc(view.boxCircle, view.boxBag);
    view.htmlDesc.html = StrTools.getLocalText(Text.LOCAL_DESC, [this.getGpV(FateParam.POINTS)]);
    RDBinder.bindRD(view.imgFreeHot, FateDot.DIVINE);
    // A change of either box clears the other, so a run of ten and drawing all at once exclude
    // each other. With neither ticked the button draws once.
    for (const [box, other] of [
      [checkTen, checkCrazy],
      [checkCrazy, checkTen],
    ] as const) {
      box.on('change', this, () => {
        other.selected = false;
        this.redraw();
      });
    }
    // 0 and not 1 for a single draw, because draw() takes a left above 0 for a run and locks the
    // controls.
    view.btnDivineOne.on('tap', this, () => this.divine(checkTen.selected ? MAX_SIZE : 0));
    view.btnCrazy.on('tap', this, this.divineAll);
    view.btnLuck.on('tap', this, this.offerLuck);
    view.boxBag.on('tap', this, () => SysRef.fateBagMan.openMe());
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
  }

  /** What isn't drawn is made of two others. */
  override giverOf(itemId: number): ManagerBase | undefined {
    return recipes().some(({ fuseID }) => fuseID === itemId) ? SysRef.fateFuseManager : undefined;
  }

  /** The points that a divination also brings buy what the diviners themselves don't give. */
  override openSource(itemId: number): boolean {
    // Anything in a diviner's jackpot gets false and opens nothing; only the remaining items are
    // looked for in the shop.
    const isDrawn = rungs().some(({ jackpot }) => jackpot.some(([id]) => id === itemId));
    const isSold = !isDrawn && SysRef.shopManager.sells(ShopID.FATE, itemId);
    if (isSold) SysRef.shopManager.openByShopID(ShopID.FATE);
    return isSold;
  }

  override draw(): void {
    const { view } = this;
    const { checkTen, checkCrazy } = view;
    const { type: coin, value: price } = this.price;
    const held = CoinType.getCoinNum(coin);
    view.listDivine.array = rungs().map((tpl) => ({ tpl, current: tpl.id === this.rung }));
    // Hidden just for a free single draw: in a run of ten the other nine still have to be paid.
    view.imgDivCost.visible = !this.isFree || checkTen.selected;
    view.imgDivCost.getScript(CoinIcon)!.coinType = coin;
    // of a run only the first is free
    const free = checkTen.selected ? '其中1次免费' : StrTools.toStr(Text.FREE);
    view.labDivCost.text = this.isFree ? free : StrTools.heldOf(held, price);
    view.labDivCost.color = this.isFree || held >= price ? '#f4f4f4' : '#d93c3c';
    view.btnLuck.visible = hasVipOf(FateParam.LUCK_VIP);
    view.imgNil.visible = !this.bagLength;

    // The day has to be past the parameter, not equal to it: with 7 the box appears on day 8. A
    // sufficient VIP level shows it earlier.
    checkCrazy.visible =
      MyLogicData.data!.openSrvDay > this.getGpV(FateParam.SUPER_DAY) || hasVipOf(FateParam.SUPER_VIP);
    view.btnCrazy.visible = view.labCrazy.visible = checkCrazy.selected;
    view.btnDivineOne.visible = view.boxCost.visible = !checkCrazy.selected;
    view.btnDivineOne.label = checkTen.selected ? '占卜10次' : '占卜1次';
    view.btnDivineOne.disabled = this.left > 0;
    // a box that is disabled would lose its tick
    for (const box of [checkTen, checkCrazy]) Object.assign(box, { mouseEnabled: !this.left, gray: this.left > 0 });
  }

  override afterClose(): void {
    this.view.checkTen.selected = this.view.checkCrazy.selected = this.isFlying = false;
    // Stops the flights before the run is ended, so that no landing asks for another draw behind a
    // closed page.
    this.arc.clear();
    this.endRun();
  }

  // ---- what it sends ----

  private get price(): AttrEntry {
    // A rung without a row or a cost gives type 0 and value 0.
    const [type = 0, value = 0] = rungs()[this.rung]?.costDiv ?? [];
    return { type, value };
  }

  /** `left` counts this one; a single divination is no run. */
  private divine(left: number): void {
    // Checked before each draw, so a run stops at the first one that can't be paid and keeps what
    // it has drawn.
    if (!this.isFree && tellShortage([this.price])) {
      this.endRun();
      return;
    }
    // Put off so that takeAnswer, which hears the same message, has set isFlying by then,
    // whichever of the two is called first.
    const answered = () => clock.later(this, this.endRunUnlessFlying);
    if (!this.request(DivineCmd.REQ_DIVINATE, { opttype: DivineAct.DIVINE }, DivineCmd.RET_DIVINATE, answered)) return;
    this.left = left;
    this.redraw();
  }

  /** Whatever ended the request without a fate ends the run: a refusal, or silence. */
  private endRunUnlessFlying(): void {
    if (!this.isFlying) this.endRun();
  }

  private endRun(): void {
    this.left = 0;
    this.redraw();
  }

  private divineAll(): void {
    // Only the price of one draw is checked; how many were drawn and what they cost comes with the
    // answer.
    if (!this.isFree && tellShortage([this.price])) return;
    this.request(DivineCmd.REQ_DIVINATE, { opttype: DivineAct.CRAZY }, DivineCmd.RET_DIVINATE);
  }

  /**
   * Without a lucky rung nothing opens. The panel gets the purchases made so far and works out
   * itself how many remain.
   */
  private offerLuck(): void {
    const target = luckyRung();
    if (!hasVipOf(FateParam.LUCK_VIP)) SendMsgTools.msgByID(Text.VIP_TOO_LOW);
    else if (target)
      DivineTipPanel.getMe().showPanel({
        id: target.id,
        coin: target.costFate[0]!,
        price: target.costFate[1]!,
        cnt: this.luckUsed,
        isThere: this.rung >= target.id,
      });
  }
}

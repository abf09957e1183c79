import { clock, stage, tween } from '#engine';
import { KYRRender } from '#game/kyr/render/KYRRender';
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { xianzhi1UI } from '#ui/xianzhi1UI';
import { SysRef } from '../../SysRef.ts';
import { Camp } from '../card/Camp.ts';
import { CardCmd } from '../card/CardCmd.ts';
import { genCard } from '../card/shownHeroes.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ItemGetPanel } from '../item/ItemGetPanel.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { showWherePaid } from '../recharge/showWherePaid.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { CampShopManager } from '../shop/CampShopManager.ts';
import { CoinType } from '../shop/CoinType.ts';
import { nameOf } from '../shop/money.ts';
import { ShopID } from '../shop/ShopCmd.ts';
import { SPMallCmd } from '../spMall/SPMallCmd.ts';
import { SPType } from '../spMall/SPType.ts';
import { askToMakeRoom, drawnIn, drawState, freeHeroSlots, listDrawn, mayDrawInBulk } from '../summon/drawing.ts';
import { SummonDot, WishTab } from '../summon/hall.ts';
import { SummonCmd, SummonCode } from '../summon/SummonCmd.ts';
import { isCampWish, isStarWish, SummonType } from '../summon/SummonType.ts';
import { bulkCount, drawsOf, Refusal, roomShown, roomUnder } from '../summon/summonRules.ts';
import { summonRowOf } from '../summon/summonTables.ts';
import { ItemTips } from '../tips/ItemTips.ts';
import { CampRing } from './CampRing.ts';
import { RwdPreviewPanel } from './RwdPreviewPanel.ts';
import { WishCmd, WishItem } from './WishCmd.ts';
import { wishPicture } from './wishPicture.ts';

const { ONE, TEN, CRAZY } = SummonType;
const LARGEST_BULK = 100;
/** The free cells of the bag that a wish needs. */
const CELLS = 5;
/** In ms: between two wishes, the flare of an orb, and the rise of its light. */
const Time = { PAUSE: 1000, FLARE: 1000, GLOW: 300 } as const;
const GLOW_FROM = 653;

/** The camps of each orb. */
const ORBS = [...Camp.NORMALS.map((camp) => [camp]), Camp.YINYANGS];

const Text = { FREE: 15, BAG_FULL: 156, DRAWS: 170, TOO_QUICK: 1244 } as const;
/** Among the localised texts. */
const TODAY_TEXT = 157;

const tokens = () => CoinType.getItemNum(WishItem.TOKEN);

/** Wishes for heroes of one camp. It also shows what the star summon brings. */
export class WishSummonManager extends ManagerBase<xianzhi1UI> {
  private ring!: CampRing;
  private sentAt = Number.NEGATIVE_INFINITY;
  /** The last wish was made from the list of the one before. */
  private isRepeat = false;

  constructor() {
    super(xianzhi1UI, { atlas: 'xianzhi.json', free: true, funcId: FunID.WISHING });
  }

  override initManager(): void {
    const hall = SysRef.wishMan;
    this.setMasterManager(hall);
    TabNav.addCoInfo('tabDragon', WishTab.SUMMON, this, 'boxContent', () => this.mayOpen(), hall);
    this.listen(
      [SummonCmd.MSG_SUMMON, SPMallCmd.REFRESHED, UINotice.PLAYER_LEVEL_CHANGE, UINotice.FUNC_CONDITION_INITED],
      () => {
        this.redraw();
        RDBinder.recheck(this);
      },
    );
    this.listen([ItemCmd.UPDATE_BAG_ITEM, CardCmd.RET_BUY_BAG], this.redraw);
    this.onResult(WishCmd.RET_SUMMON, 'any', this.handleSummon);
    RDBinder.watch(
      this,
      SummonDot.CAMP_WISH,
      () => this.freeCnt > 0 && SysRef.funcopenManager.sysAvailable(FunID.SUMMON),
    );
  }

  /** The free wishes that a privilege still grants today. They count among the day's wishes, too. */
  get freeCnt(): number {
    const used = drawState().info[SummonType.WISHCOUNT]?.freetimesused ?? 0;
    return Math.max(0, Math.min(this.roomToday, SysRef.spMallManager.getSPValueBySPId(SPType.WISH_FREE_CNT) - used));
  }

  private get today(): { count: number; limit: number } {
    // all camps share the limit that stands in the row of this number
    return { count: drawState().count[SummonType.WISH] ?? 0, limit: summonRowOf(SummonType.WISH)?.limitCnt ?? 0 };
  }

  private get roomToday(): number {
    const { count, limit } = this.today;
    return roomUnder(limit, count);
  }

  /** As many as there are tokens, places for heroes and wishes left today. Without any it tries one, and hears why not. */
  private get bulk(): number {
    return bulkCount(tokens(), 1, LARGEST_BULK, roomShown(freeHeroSlots()), this.roomToday) || 1;
  }

  // ---- what it hears ----

  private handleSummon(result: OperResult): void {
    if (result.dwRet === SummonCode.DRAWN) this.handleGetRwd(result);
    else if (result.dwRet === SummonCode.HEROES_FULL) askToMakeRoom();
  }

  private handleGetRwd(result: OperResult): void {
    const type = Number(result.p1);
    const row = summonRowOf(type);
    // again means the same camp, even if another one has been chosen since
    const starAgain = () => SysRef.starSummonMan.reqSummon(type - SummonType.RES_WISH_WATER);
    if (isStarWish(type)) listDrawn(row, drawnIn(result), ONE, starAgain);
    if (!isCampWish(type)) return;
    const orb = type - SummonType.WISH_WATER;
    const again = () => this.reqSummon(result.p2, orb);
    const list = () => listDrawn(row, drawnIn(result), result.p2, again, result.p2 === ONE && this.freeCnt > 0);
    // who has left meanwhile sees what he has paid for all the same
    if (this.isRepeat || !this.isOpen || this.ring.chosen !== orb) list();
    else this.flare(list);
  }

  /** Nothing can be tapped meanwhile. */
  private flare(then: () => void): void {
    ItemGetPanel.getMe().foretell();
    const { imgMask } = this.view;
    imgMask.size(stage.width, stage.height + 10).visible = true;
    KYRRender.myTips.addChild(imgMask);
    this.ring.flare();
    clock.once(Time.FLARE, this, () => {
      imgMask.removeSelf();
      this.ring.idle();
      then();
    });
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    const orbs = [...view.boxCamp.children];
    this.ring = new CampRing(orbs);
    for (const [tag, orb] of orbs.entries()) orb.on('tap', this, () => this.onSelected(tag));
    view.btnDone.on('tap', this, () => this.reqSummon(ONE));
    view.btnTen.on('tap', this, () => this.reqSummon(this.isBulk ? CRAZY : TEN));
    view.checkCrazy.on('change', this, this.redraw);
    for (const cost of [view.boxCost, view.boxCostTen])
      cost.on('tap', this, () => ItemTips.getMe().openId(WishItem.TOKEN));
    for (const button of [view.btnRwd, view.btnChance])
      button.on('tap', this, () => RwdPreviewPanel.getMe().openFor(this.ring.chosen));
    view.btnShop.on('tap', this, () => CampShopManager.getMe().openByID(ShopID.WISH));
    view.btnStar.on('tap', this, () => SysRef.starSummonMan.openMe());
    showWherePaid(view.btnStar);
    RDBinder.bindRD(view.imgTipStar, SummonDot.STAR_WISH);
  }

  private get isBulk(): boolean {
    const { checkCrazy } = this.view;
    return checkCrazy.visible && checkCrazy.selected;
  }

  /** To the camp whose wishes bring this hero. */
  override turnToSource(itemId: number): void {
    const cardId = ItemTpl.get(itemId)?.cardID;
    const tag = cardId ? ORBS.findIndex((camps) => camps.includes(genCard(cardId).Camp)) : -1;
    if (tag >= 0) this.onSelected(tag);
  }

  private onSelected(tag: number): void {
    if (tag === this.ring.chosen) return;
    const { imgEff, imgSeleEff } = this.view;
    imgEff.skin = wishPicture(`job${tag}`);
    this.ring.turnTo(tag, () => {
      imgSeleEff.visible = true;
      imgSeleEff.y = GLOW_FROM;
      tween(imgSeleEff, { y: imgEff.height }, Time.GLOW, { replace: true });
    });
    this.redraw();
  }

  override draw(): void {
    const { view, freeCnt } = this;
    const { count, limit } = this.today;
    const isChosen = this.ring.chosen >= 0;
    const held = tokens();
    for (const part of [view.box1, view.box10, view.boxCostTen, view.imgEff]) part.visible = isChosen;
    view.labChoose.visible = !isChosen;
    view.btnDone.disabled = !isChosen;
    view.btnTen.disabled = !isChosen;
    view.checkCrazy.visible = isChosen && mayDrawInBulk();
    view.imgCrazy.visible = view.checkCrazy.visible;
    view.labCnt.text = `${StrTools.getLocalText(TODAY_TEXT)}${count}${limit ? `/${limit}` : ''}`;

    view.boxCost.visible = !freeCnt;
    view.imgFreeTips.visible = freeCnt > 0;
    view.btnDone.label = freeCnt ? StrTools.toStr(Text.FREE) : StrTools.toStr(Text.DRAWS, [1]);
    view.labHave.text = StrTools.heldOf(held, 1);
    const many = this.isBulk ? this.bulk : 10;
    view.btnTen.label = this.isBulk ? `抽${many}次` : StrTools.toStr(Text.DRAWS, [many]);
    view.labHave2.text = StrTools.heldOf(held, many);
    const places = freeHeroSlots();
    view.btnDone.gray = !places || this.roomToday < 1;
    view.btnTen.gray = places < (this.isBulk ? 1 : 10) || many > this.roomToday;
  }

  // ---- what it sends ----

  reqSummon(counttype: number, repeated?: number): void {
    const again = repeated !== undefined;
    const refusal = this.refusalOf(counttype, again);
    if (refusal) {
      SendMsgTools.msgByID(refusal, [nameOf(WishItem.TOKEN)]);
      return;
    }
    this.isRepeat = again;
    if (this.send(SummonType.WISH_WATER + (repeated ?? this.ring.chosen), counttype)) this.sentAt = clock.now;
  }

  /** A wish or a star summon is on its way. What a second one brings would take the place of its result. */
  isWishing(): boolean {
    return this.isOnItsWay(WishCmd.REQ_SUMMON);
  }

  /** Also for the star summon, whose results are shown here. */
  send(choukatype: number, counttype: number): boolean {
    return this.request(WishCmd.REQ_SUMMON, { choukatype, counttype });
  }

  /** The text that says why not, or 0. */
  private refusalOf(counttype: number, again: boolean): number {
    const { maxGrid, usedGrid } = MyLogicData.data!.bag;
    const held = this.freeCnt && counttype === ONE ? 1 : tokens();
    const draws = counttype === CRAZY ? this.bulk : drawsOf(counttype);
    if (!held || held < draws) return Refusal.NO_ITEMS;
    if (draws > this.roomToday) return Refusal.CAP;
    if (maxGrid - usedGrid < CELLS) return Text.BAG_FULL;
    const isEarly = !again && clock.now - this.sentAt < Time.PAUSE;
    return this.isWishing() || isEarly ? Text.TOO_QUICK : 0;
  }
}

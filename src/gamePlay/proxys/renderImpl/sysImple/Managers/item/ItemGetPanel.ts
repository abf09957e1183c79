import { clock } from '#engine';
import type { stGetNewItemsRet } from '#game/kyr/netconnection/command';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UIStage } from '#game/kyr/render/UIStage';
import { getFullResUrl } from '#game/resource/loader/ResType';
import type { SkEffect } from '#gamePlay/proxys/avatarImpl/animation/SkEffect';
import { ResGetTools } from '#gamePlay/proxys/avatarImpl/ResGetTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { gongxihuodeUI } from '#ui/gongxihuodeUI';
import { Session } from '../../notices.ts';
import { SysRef } from '../../SysRef.ts';
import { ActivityCmd } from '../activity/ActivityCmd.ts';
import type { Card } from '../card/cardBase/Card.ts';
import { OthersCmd } from '../Others/OthersCmd.ts';
import { TipsBase } from '../Others/TipsBase.ts';
import { ReChargeUtils } from '../recharge/ReChargeUtils.ts';
import { BuyCode, RechargeCmd } from '../recharge/RechargeCmd.ts';
import { CoinIcon } from '../shop/CoinIcon.ts';
import { CoinType } from '../shop/CoinType.ts';
import { EventSoundRes } from '../sound/EventSoundRes.ts';
import { heldOf } from './holdings.ts';
import type { Obtained } from './ItemGetBox.ts';
import { OneByOne } from './OneByOne.ts';

/** Attributes as the server writes them. */
type Rolled = { attrs?: readonly object[] };
type Lot = stGetNewItemsRet['infos'][number];
type Thing = (Item | { itemid: number; itemcount?: number }) & Rolled;
/** An item, what the server says of one, or a hero. */
export type Gain = Thing | Card;

/** What else the popup says and offers. Prices name a currency or an item. */
interface GainOptions {
  /** Rich text. */
  desc?: string;
  /** A second button, gray if it can't be had now, and the price under it. */
  again?: { label: string; run: () => void; gray?: boolean };
  cost?: { id: number; price: number };
  /** The text `descId`, and after it an amount with its icon. */
  tipsCost?: { coinId: number; coinCnt: number; descId: number; parm?: readonly unknown[] };
  onClose?: () => void;
}

interface Shown extends GainOptions {
  items: readonly Obtained[];
  /** What the server has told of by itself, each thing once. */
  told?: readonly Obtained[];
}

/** Currencies are shown as the items that stand for them. */
const itemOf = (id: number) => (CoinType.isCoin(id) ? CoinType.getCoinItem(id) : id);

const ROW_CNT = 5;
const BOX_WIDTH = 120;
const HEIGHT = { oneRow: 145, more: 300 };
const RAYS = 1010;

/**
 * Shows what the player has just got, one thing after the other, and all of it until he has closed it. What the server tells of
 * by itself stands once for each kind, as a purchase and what that earns besides; so does what comes by `showBeside`.
 *
 *     ItemGetPanel.getMe().showPanel(answer.items, { again: { label: '再抽1次', run: () => this.draw() } });
 */
export class ItemGetPanel extends TipsBase<gongxihuodeUI, Shown> {
  readonly tellsGain = true;
  private rays!: SkEffect;
  private coming?: OneByOne<Obtained>;
  /** The player hasn't closed it yet, or a battle still keeps it from him. */
  isUnread = false;
  /** What he was reading as the line broke. The server tells again what it can't know to have come. */
  private unsure: readonly Obtained[] = [];
  /** The colour diamonds of a top-up whose pack is on its way. */
  private readonly spent: Lot[] = [];
  /** Who waits for that, and what he does then. */
  private readonly next = new Map<object, () => void>();

  constructor() {
    super(gongxihuodeUI, { special: true });
  }

  override initManager(): void {
    this.listen(OthersCmd.TIP_GOT_ITEM, this.gotItems);
    this.listen(Session.OFF_LINE, () => {
      this.unsure = this.isUnread ? this.all : [];
    });
    this.listen(ActivityCmd.PACKS_BOUGHT, () => this.packAnswered(true));
    this.onResult(RechargeCmd.BUY_PACK, 'any', ({ dwRet }) => this.packAnswered(dwRet === BuyCode.SUCCESS));
  }

  private gotItems({ infos }: stGetNewItemsRet): void {
    // a top-up that goes into a pack is shown by that pack, but not what came with it
    const isSpent = ({ itemid }: Lot) => ReChargeUtils.getAotuBuyState() && itemid === CoinType.COLOR_DIAMOND_ITEMID;
    this.spent.push(...infos.filter(isSpent));
    const news = infos.filter((info) => !isSpent(info));
    this.showBeside(news.flatMap((info) => this.withoutRepeated(info)));
    this.unsure = [];
  }

  private withoutRepeated(lot: Lot): Lot | [] {
    const same = this.unsure.filter(({ dwBaseId }) => dwBaseId === itemOf(lot.itemid));
    const itemcount = same.reduce((left, { dwCount = 1 }) => left - dwCount, lot.itemcount);
    return itemcount > 0 ? { ...lot, itemcount } : [];
  }

  /** The pack has been sold, or the player keeps his top-up and is shown that. */
  private packAnswered(isSold: boolean): void {
    const topUp = this.spent.splice(0);
    if (!isSold) this.showBeside(topUp);
  }

  /** Shows this beside whatever the player hasn't read yet, and whatever else `showPanel` has said of that stays. */
  showBeside(lots: readonly Lot[]): void {
    if (!lots.length) return;
    const before: Shown = this.isUnread ? this._info : { items: [] };
    const told = new Map(before.told?.map((item) => [item.dwBaseId, item]));
    for (const lot of lots) {
      const itemid = itemOf(lot.itemid);
      told.set(itemid, obtained({ itemid, itemcount: lot.itemcount + (told.get(itemid)?.dwCount ?? 0) }));
    }
    this._info = { ...before, told: [...told.values()] };
    this.isUnread = true;
    this.showWhenFree();
  }

  /** Something is about to be shown: other news wait from now on until that is read. */
  foretell(): void {
    if (!this.isUnread) this._info = { items: [] };
    this.isUnread = true;
  }

  private get all(): Obtained[] {
    const { items, told = [] } = this._info;
    return [...items, ...told];
  }

  private showWhenFree(): void {
    if (!SysRef.combatChlgManager.keepsWaiting(this, this.showWhenFree)) this.openMe();
  }

  showPanel(gains: readonly Gain[], options: GainOptions = {}): void {
    this.show({ ...options, items: gains.map((gain) => obtained('BaseTpl' in gain ? cardOf(gain) : gain)) });
  }

  private show(shown: Shown): void {
    const { items, told } = this.isUnread ? this._info : { items: [] };
    this._info = { ...shown, items: [...items, ...shown.items], told };
    this.isUnread = true;
    // an answer may come when the next battle has begun, which would refuse it
    if (SysRef.combatChlgManager.holdsPlayer) this.showWhenFree();
    else this.openMe();
  }

  override initPanel(): void {
    const { view } = this;
    this.coming = new OneByOne(view.listRwd);
    view.btnConfirm.on('tap', this, this.closeMe);
    view.btnAgain.on('tap', this, this.again);
    SysRef.othersManager.click2CloseMe(this, view);
    this.rays = ResGetTools.playSkEffect(view.boxEff, RAYS, 'show')!;
    this.rays.stopCb = (rays) => rays.changeMotion('loop', true);
  }

  override renderInfo(): void {
    const { listRwd, htmlDesc, btnAgain } = this.view;
    const { all: items } = this;
    const { desc = '', again } = this._info;
    UIStage.getInstance().setUIShield(true);
    this.rays.changeMotion('show', false, true);
    SysRef.soundCtrl.playEffectSound(EventSoundRes.ITEM_GOT);
    const columns = Math.max(1, Math.min(ROW_CNT, items.length));
    listRwd.repeatX = columns;
    listRwd.width = columns * BOX_WIDTH + (columns - 1) * listRwd.spaceX;
    listRwd.height = items.length > ROW_CNT ? HEIGHT.more : HEIGHT.oneRow;
    htmlDesc.html = desc;
    htmlDesc.visible = desc !== '';
    btnAgain.visible = again !== undefined;
    btnAgain.label = again?.label ?? '';
    btnAgain.gray = again?.gray ?? false;
    this.showCost();
    this.showTipsCost();
    this.coming!.begin(items);
  }

  override leaveMe(): void {
    if (!this.coming!.hurry()) super.leaveMe();
  }

  /** Makes way for a battle that shows off what was got. `wayBack`, asked before, brings it back as it was. */
  stepAside(): void {
    if (!this.isOpen) return;
    this._info = { ...this._info, onClose: undefined };
    this.closeMe();
  }

  override wayBack(): () => void {
    const shown = { ...this._info, items: this.all };
    return () => {
      if (!this.isOpen) this.show(shown);
    };
  }

  /** Who follows a way before it is loaded won't read it any more, and the news that wait for it come. */
  override givenUp(): void {
    this.afterClose();
  }

  override afterClose(): void {
    this.coming?.stop();
    UIStage.getInstance().setUIShield(false);
    const { onClose } = this._info;
    this._info = { items: [] };
    this.isUnread = false;
    this.unsure = [];
    onClose?.();
    // whoever takes a way on from here finds its window beneath the news, not above
    clock.later(this, this.goOn);
  }

  private goOn(): void {
    if (this.isUnread) return;
    const waiting = [...this.next];
    this.next.clear();
    for (const [owner, again] of waiting) again.call(owner);
  }

  /**
   * News that would cover what was got wait until that is read, which may itself wait for the end of a battle, and ask `again`
   * then: the next battle may have begun.
   */
  keepsWaiting(owner: object, again: () => void): boolean {
    if (this.isUnread) this.next.set(owner, again);
    return this.isUnread;
  }

  private showCost(): void {
    const { boxCost, imgItem, labItem } = this.view;
    const { cost } = this._info;
    boxCost.visible = cost !== undefined;
    if (!cost) return;
    const isCoin = CoinType.isCoin(cost.id);
    imgItem.skin = isCoin ? CoinType.getCoinIcon(cost.id) : getFullResUrl('icon', CoinType.getItemIcon(cost.id));
    labItem.text = StrTools.heldOf(heldOf(cost.id), cost.price);
  }

  private showTipsCost(): void {
    const { boxTipsCost, labCost, icon, htmlTime } = this.view;
    const { tipsCost } = this._info;
    boxTipsCost.visible = tipsCost !== undefined;
    if (!tipsCost) return;
    const { coinId, coinCnt, descId, parm } = tipsCost;
    labCost.text = coinCnt;
    icon.getScript(CoinIcon)![CoinType.isCoin(coinId) ? 'coinType' : 'itemID'] = coinId;
    htmlTime.html = StrTools.formatHTMLById(descId, parm);
  }

  private again(): void {
    const shown = this._info;
    // he has read it
    this.isUnread = false;
    shown.again?.run();
    // it may have shown the next things already
    if (this._info !== shown) return;
    // a tap that was too quick for what it costs leaves it open
    this.isUnread = true;
    this.closeMe();
  }
}

function cardOf({ BaseTpl, Star, Level }: Card): Item {
  return { dwBaseId: BaseTpl.actID, cardInfo: { star: Star, lev: Level } };
}

function obtained(gain: Thing): Obtained {
  const item: Obtained & Rolled =
    'dwBaseId' in gain ? { ...gain } : { ...gain, dwBaseId: gain.itemid, dwCount: gain.itemcount ?? 1 };
  item.attrs &&= item.attrs.map((attr) =>
    'attrtype' in attr && 'attrvalue' in attr ? { ...attr, type: attr.attrtype, value: attr.attrvalue } : attr,
  );
  QueryTools.readItemTemplate(item);
  item.aniPlay = true;
  return item;
}

/*
 * Sells skins from a configured table in which each row ties a skin to a paid tier and a free
 * tier. The list, its dots and the page's tip come from the same filtered and ordered rows, so an
 * index in the list is also an index into those rows. Opening chooses a row and renderPanel fills
 * the page for it: the skin's attributes, and the contents of the packs behind both tiers. Either
 * button goes through the same recharge call, and the message that packs were bought brings the
 * refresh.
 */
import type { Touch } from '#engine';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { Fashiontpl } from '#game/resource/pattern/Fashiontpl';
import { AttrType } from '#gamePlay/proxys/logicImpl/AttrType';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { shizhaungtemaiUI } from '#ui/shizhaungtemaiUI';
import { SysRef } from '../../SysRef.ts';
import { ActGiftManager } from '../activity/ActGiftManager.ts';
import { ActivityCmd } from '../activity/ActivityCmd.ts';
import { ActivityImpl } from '../activity/base/ActivityImpl.ts';
import { getTpl } from '../card/heroTables.ts';
import { ShownFigure } from '../Others/ShownFigure.ts';
import { EconomySrv } from '../recharge/EconomySrv.ts';
import { showPrice } from '../recharge/RechargeCoinIcon.ts';
import { packOf } from '../recharge/tiers.ts';
import { RDType } from '../redDot/RDType.ts';
import { Fashiontpl_shop } from './Fashiontpl_shop.ts';

const EVENT = 381;

/**
 * The filter yields a new array, so the sort leaves the table's own order alone.
 */
const onSale = () => Fashiontpl_shop.all.filter(({ isShow }) => isShow === 1).sort((a, b) => a.ShowOder - b.ShowOder);
/** Without him its skins can't be activated. */
const hasHero = (sign: number) => SysRef.cardBagManager.Cards.some(({ Sign }) => Sign === sign);
/**
 * A tier without an entry, or with a count of 0, has not been bought yet.
 */
const isShopped = (tier: number) => Boolean(ActGiftManager.getMe().giftInfos.get(tier)?.giftPackCount);

/**
 * Percentages are kept in hundredths: 1250 becomes "+12.5%", while a plain attribute of 1250
 * becomes "+1250". The number carries the sign, so a trailing % is cut from the name.
 */
function lineOf({ type, value }: { type: number; value: number }) {
  const num = AttrType.getTpl(type)?.isPercent ? `+${value / 100}%` : `+${value}`;
  return { attr: AttrType.toName(type).replace(/%$/, ''), num };
}

/** The sale of skins. Each comes as a pack, and has a gift for whoever looks at it. */
export class FashionShopManager extends ActivityImpl<shizhaungtemaiUI> {
  private figure!: ShownFigure;
  /** The figure is looked at, without anything around it. */
  private isBare = false;
  /** The skin to come back to after its preview. */
  private previewed?: number;

  constructor() {
    super(shizhaungtemaiUI, EVENT, undefined, { atlas: 'shizhuangtemai.json' });
  }

  override initManager(): void {
    this.listen(ActivityCmd.PACKS_BOUGHT, this.refresh);
  }

  override get rdType(): readonly number[] {
    return [RDType.FashionShop];
  }

  /**
   * Only untaken gifts count; a paid pack that wasn't bought raises no tip.
   */
  override checkTip(): boolean {
    return onSale().some(({ free }) => !isShopped(free));
  }

  /**
   * Undefined when the selected index matches no row, as in an empty list; renderPanel checks for
   * that.
   */
  private get row(): Fashiontpl_shop | undefined {
    return onSale()[this.view.listOpt.selectedIndex];
  }

  override initPanel(): void {
    const { listOpt, boxModel, btnSend, btnfree, btnPreview } = this.view;
    this.figure = new ShownFigure(boxModel);
    listOpt.selectHandler = () => this.redraw();
    btnSend.on('tap', this, () => EconomySrv.rechargeGoods(this.row!.rmb));
    btnfree.on('tap', this, () => EconomySrv.rechargeGoods(this.row!.free));
    btnPreview.on('tap', this, () => SysRef.combatChlgManager.reqPreviewIns(this.row!.showfight));
  }

  override wayBack(): () => void {
    // Read at once, not in the callback: by then the selection may be another.
    const shown = this.view.listOpt.selectedIndex;
    return super.wayBack(() => {
      this.previewed = shown;
      this.openMe();
    });
  }

  /**
   * A tap on btnSet bares the figure and a tap anywhere else brings the surroundings back.
   */
  override mouse_click({ target }: Touch): void {
    const isBare = target === this.view.btnSet;
    if (isBare === this.isBare) return;
    this.isBare = isBare;
    this.redraw();
  }

  override preOpen(): void {
    const { listOpt } = this.view;
    this.isBare = false;
    this.showOptions();
    listOpt.selectedIndex = this.previewed ?? 0;
    listOpt.scrollTo(0);
    // the dot that has led here is for a gift, which may lie beyond the edge
    listOpt.reveal(this.previewed ?? onSale().findIndex(({ free }) => !isShopped(free)));
    // Good for one return only, otherwise each later opening would land on this skin again.
    this.previewed = undefined;
  }

  /**
   * Selects the first paid pack that contains the item; without a match the selection stays as it
   * was.
   */
  override turnToSource(itemId: number): void {
    const place = onSale().findIndex(({ rmb }) => ItemTool.isAmong(itemId, packOf(rmb)?.rwd ?? []));
    if (place < 0) return;
    this.view.listOpt.selectedIndex = place;
    this.view.listOpt.scrollTo(place);
  }

  private showOptions(): void {
    this.view.listOpt.array = onSale().map(({ sign, free }) => ({ sign, dot: !isShopped(free) }));
  }

  override renderPanel(): void {
    const { view, row } = this;
    const skin = row && Fashiontpl.get(row.featureSign);
    // Repeated at each drawing so that a dot goes out once its gift has been taken.
    this.showOptions();
    this.figure.show(skin?.modelUI);
    view.boxAround.visible = Boolean(skin) && !this.isBare;
    if (!row || !skin) return;
    view.img.skin = row.img ? getFullResUrl('uiAtlasClip', 'shizhuangtemai', row.img) : '';
    view.labHero.text = `${getTpl(row.sign)?.name ?? ''}${hasHero(row.sign) ? '' : '（还没有这位英雄）'}`;
    view.attrs.visible = skin.relattrs.length > 0;
    view.listattr.array = skin.relattrs.map((attr, at, all) => ({
      ...lineOf(attr),
      gang: { visible: at < all.length - 1 },
    }));
    view.boxyuanbao.visible = !isShopped(row.free);
    view.itemFree.dataSource = packOf(row.free)?.rwd[0];
    view.listRwd.array = packOf(row.rmb)?.rwd ?? [];
    showPrice(view.btnSend, row.rmb, isShopped(row.rmb));
  }
}

/*
 * Runs two draw events with one panel, told apart by their id: the wish house has milestones and a
 * countdown to their reset, the star-sky treasure has neither. The control row gives the showcase,
 * the currency or item, the shop and the help text, and the first detail row gives the summon
 * type. `initPanel` sets what stays fixed while the panel lives, `renderPanel` what changes with
 * draws, and `renderTime` starts the countdown that `afterClose` stops.
 */
import { HOUR } from '#game/kyr/render/sysTools/durations';
import { TimerServer } from '#game/kyr/render/sysTools/TimerServer';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { splitAsItems } from '#game/resource/pattern/itemLists';
import { splitAsInt } from '#game/resource/pattern/textLists';
import { huodongzi15UI } from '#ui/huodongzi15UI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { CoinIcon } from '../../shop/CoinIcon.ts';
import { SummonType } from '../../summon/SummonType.ts';
import { ANY_ROOM, affordsTen, areThingsBarred, paidLeft } from '../../summon/thingDraws.ts';
import { HuntPage } from '../../turnTable/HuntPage.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { Countdown } from '../base/Countdown.ts';
import { DrawActivity } from '../base/DrawActivity.ts';

const GIFT = 1;
/** The heights of the showcase and of its list, above milestones and without them. */
const Showcase = { LOW: [460, 416], HIGH: [560, 516] } as const;

/**
 * Draws from a showcase of prizes. In a frame it is the wish house, with milestones that begin anew every few days; without one
 * it is the star-sky treasure, a page beside the lucky wheels.
 */
export class WishHouseManager extends DrawActivity<huodongzi15UI> {
  private readonly untilReset = new Countdown((ms) => {
    // `HOUR` is in seconds and the countdown in milliseconds. The label's state is true while at
    // least a full hour is left.
    this.view.labResetTime.state = ms >= HOUR * 1000;
    this.view.labResetTime.text = TimerServer.getDownStrBySec2(ms);
  });

  constructor(
    id: number = FunID.XINGKONGBAOZANG,
    frame?: ActFrameManager,
    private readonly dots: readonly number[] = [HuntPage.STARRY_SKY.dot],
  ) {
    super(huodongzi15UI, id, frame, { atlas: 'taofa.json', free: frame !== undefined });
  }

  override initManager(): void {
    super.initManager();
    // Without a frame there is no window to hold the page, so it is added to that of the wheels.
    if (!this.Master) SysRef.turnTableManager.addPage(this, HuntPage.STARRY_SKY);
  }

  // ---- how things stand ----

  private get isHouse(): boolean {
    return this.actType === FunID.WISH_HOUSE;
  }

  override get summonType(): number {
    // The field is a list split by "|", and its first number counts: "12|3" gives 12. No row, or a
    // first number of 0, gives -1.
    return splitAsInt(this._tpls[0]?.orther ?? '', '|')[0] || -1;
  }

  protected override get loopId(): number {
    // 0 for the star-sky treasure even if its row has a `key1`, so that only the house has
    // milestones.
    return (this.isHouse && this._tpls[0]?.key1) || 0;
  }

  private get terms(): { coin: number; shop: number; item: number } {
    // The three numbers stand in a fixed order: "3_12_0" is currency 3, shop 12 and no item. Parts
    // that are left out become 0.
    const [coin = 0, shop = 0, item = 0] = splitAsInt(this.actControlTpl.orther2, '_');
    return { coin, shop, item };
  }

  override get rdType(): readonly number[] {
    return this.dots;
  }

  protected override get giftPacks(): readonly number[] {
    return this.rowsOf(GIFT)[0]?.rmbGift ?? [];
  }

  /** Currency is only worth a dot to somebody who hasn't looked yet. */
  override checkTip(): boolean {
    const row = this.summonTpl;
    // A free draw or a milestone's prize lights the dot at any time. Enough for ten draws does so
    // only until the panel has been built.
    return row !== undefined && (this.haveFreeCnt || this.hasLoopPrize || (!this._uiInited && affordsTen(row)));
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view, isHouse } = this;
    const { orther, orther3, desc } = this.actControlTpl;
    const { coin, shop, item } = this.terms;
    const icon = view.icon.getScript(CoinIcon)!;
    // An item goes before the currency, and `coin` is used only if the item is 0. `renderPanel`
    // later reads the amount held from this same icon.
    if (item) icon.itemID = item;
    else icon.coinType = coin;
    // Both heights change together: without milestones the showcase and its list each gain 100.
    [view.imgListBg.height, view.listItem.height] = isHouse ? Showcase.LOW : Showcase.HIGH;
    view.listItem.array = splitAsItems(orther);
    view.boxRwd.visible = view.boxTime.visible = isHouse;
    // An empty field and "0" both mean that there is no picture. The skin is set only if there is
    // one, so no path is built from them.
    view.imgTips.visible = orther3 !== '' && orther3 !== '0';
    if (view.imgTips.visible) view.imgTips.skin = getFullResUrl('uiCommon', orther3);

    view.btn1.on('tap', this, () => this.drawFor(SummonType.ONE));
    view.btn10.on('tap', this, () => this.drawFor(SummonType.TEN));
    view.btnGift.on('tap', this, this.openGiftPanel);
    view.btnShop.on('tap', this, () => SysRef.shopManager.openByShopID(shop));
    view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(desc));
    // `checkTip` depends on whether the panel has been built, so the dot is worked out again here.
    this.refreshTip();
  }

  override renderPanel(): void {
    const { view, summonTpl: row, haveFreeCnt } = this;
    view.btn1.disabled = view.btn10.disabled = !row;
    view.btn1.label = haveFreeCnt ? '免费一次' : '抽1次';
    view.btn1.gray = areThingsBarred(row, SummonType.ONE);
    view.btn10.gray = areThingsBarred(row, SummonType.TEN);
    view.imgFreeTip.visible = haveFreeCnt;
    this.showFree(view.btnGift);
    view.labResCnt.text = view.icon.getScript(CoinIcon)!.held;
    // With a `dayTime` of 0, or without a row, the box is hidden and `paidLeft` isn't asked.
    view.boxResCnt.visible = Boolean(row?.dayTime);
    view.labCnt.text = row?.dayTime ? paidLeft(row) : '';
    this.showCosts(view, row);
    this.showMilestones(view.listRwd, view.proTimes, view.labLuck);
  }

  override renderTime(): void {
    // The star-sky treasure leaves before the base method too, so neither time is drawn for it.
    if (!this.isHouse) return;
    super.renderTime();
    this.untilReset.start(Number(this.info.value));
  }

  override afterClose(): void {
    // The countdown writes to labels of the view, so it must not run on after closing.
    this.untilReset.stop();
  }

  openGiftPanel(): void {
    const [row] = this.rowsOf(GIFT);
    // Does nothing if the event has no row of packs. Both the button and the callback given to
    // `reqSummon` come here.
    if (row) ActGiftManager.getMe().open(row.rmbGift, row.key2, 'img_dxlb.png', row.key4);
  }

  private drawFor(counttype: number): void {
    SysRef.summonMain.reqSummon(counttype, this.summonType, 0, () => this.openGiftPanel(), ANY_ROOM);
  }
}

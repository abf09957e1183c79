/*
 * Runs a prize wheel on top of the shared drawing code. A tap goes through drawFor to drawThings;
 * the reply comes back to handleRet, which withholds the result, finds the slot of the prize and
 * either turns the pointer or goes straight to endSpin. endSpin is the one place that settles the
 * pointer and reveals the result, so each way out of a draw has to reach it. The control row names
 * the summon type, the rates and the title, while the first gift row gives the packs and the loop.
 */
import { ease, stopTweens, tween } from '#engine';
import type { OperResult } from '#game/kyr/render/sysTools/OperResult';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { zhenfa6UI } from '#ui/zhenfa6UI';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { genType } from '../../redDot/RDType.ts';
import { type Drawn, drawnIn, mayDrawInBulk, meansFor } from '../../summon/drawing.ts';
import { RuinsProPanel } from '../../summon/RuinsProPanel.ts';
import { SummonCmd, SummonCode } from '../../summon/SummonCmd.ts';
import { SummonType } from '../../summon/SummonType.ts';
import { itemPrice } from '../../summon/summonRules.ts';
import { drawsToGuarantee } from '../../summon/summonState.ts';
import { ratesOf } from '../../summon/summonTables.ts';
import { areThingsBarred, checkCrazyCost, drawThings, paidLeft } from '../../summon/thingDraws.ts';
import type { SummonProTpl } from '../../summon/tpl/SummonProTpl.ts';
import { ActGiftManager } from '../ActGiftManager.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { DrawActivity } from '../base/DrawActivity.ts';
import type { ActivityDetailTpl } from '../tpl/ActivityDetailTpl.ts';

const GIFT = 1;
const FREE_TEXT = 1804;
const SLOTS = 8;
const SLOT_ANGLE = 360 / SLOTS;
const SPIN = { degrees: 1080, ms: 1000 } as const;

/** A wheel of eight prizes, whose pointer stops on what was drawn. */
export class HuntManager extends DrawActivity<zhenfa6UI> {
  /** Where the pointer rests. */
  private slot = 0;
  /**
   * True only while the pointer turns; drawFor ignores taps for that long.
   */
  private spinning = false;

  constructor(id: number, frame: ActFrameManager) {
    super(zhenfa6UI, id, frame, { atlas: 'bowuguan.json' });
  }

  override initManager(): void {
    super.initManager();
    this.onResult(SummonCmd.RET_SUMMON, 'any', this.handleRet);
  }

  // ---- how things stand ----

  override get summonType(): number {
    return Number(this.actControlTpl.orther);
  }

  private get giftRow(): ActivityDetailTpl | undefined {
    return this.rowsOf(GIFT)[0];
  }

  protected override get loopId(): number {
    return this.giftRow?.key1 ?? 0;
  }

  /**
   * The setting holds the rate type and the picture name, parted by a bar: "7|abc" gives rate type
   * 7 and the title abc.png.
   */
  private get wheel(): { rateType: number; title: string } {
    const [type, title] = this.actControlTpl.orther3.split('|');
    return { rateType: Number(type), title: `${title}.png` };
  }

  private get prizes(): readonly SummonProTpl[] {
    return ratesOf(this.wheel.rateType);
  }

  private get hasTenItems(): boolean {
    const row = this.summonTpl;
    return row !== undefined && meansFor(row).items >= 10;
  }

  override get rdType(): readonly number[] {
    return [genType(this.actType, 0)];
  }

  protected override get giftPacks(): readonly number[] {
    return this.giftRow?.rmbGift ?? [];
  }

  override checkTip(): boolean {
    return this.hasTenItems || this.hasLoopPrize;
  }

  // ---- what it shows ----

  override initPanel(): void {
    const { view } = this;
    view.imgTitle.skin = getFullResUrl('uiAtlasClip', 'bowuguan', this.wheel.title);
    for (const { sort, itemID, count } of this.prizes) {
      // The table counts slots from 1 and the view's icons from 0, so sort 1 fills icon0 and sort
      // 8 fills icon7. Rows outside that range have no icon and are passed over.
      if (sort >= 1 && sort <= SLOTS)
        view[`icon${sort - 1}` as 'icon0'].dataSource = { dwBaseId: itemID, dwCount: count };
    }
    view.checkCrazy.on('change', this, this.redraw);
    view.btnExtract1.on('tap', this, () => this.drawFor(SummonType.ONE));
    // The box is read at the tap, so the draw follows what is ticked at that moment.
    view.btnExtract2.on('tap', this, () => this.drawFor(view.checkCrazy.selected ? SummonType.CRAZY : SummonType.TEN));
    view.btnPreview.on('tap', this, () => RuinsProPanel.getMe().showPanel(this.wheel.rateType));
    view.btnTips.on('tap', this, () => IntroPanel.getMe().showIntro(this.actControlTpl.desc));
    view.btnGift.on('tap', this, this.openGiftPanel);
  }

  override renderPanel(): void {
    const { view, summonTpl: row } = this;
    // Undefined unless the box is ticked and there is a summon row; the label, the greying and the
    // costs then fall back to the draw of ten.
    const bulk = row && view.checkCrazy.selected ? checkCrazyCost(row) : undefined;
    view.btnExtract1.disabled = view.btnExtract2.disabled = !row;
    view.btnExtract1.label = this.haveFreeCnt ? StrTools.toStr(FREE_TEXT) : '寻宝1次';
    // A bulk count of 0 is shown as 1, so the button never offers zero draws.
    view.btnExtract2.label = `寻宝${bulk ? bulk.count || 1 : 10}次`;
    view.btnExtract1.gray = areThingsBarred(row, SummonType.ONE);
    view.btnExtract2.gray = areThingsBarred(row, bulk ? SummonType.CRAZY : SummonType.TEN);
    view.imgTips.visible = this.hasTenItems;
    this.showFree(view.btnGift);
    view.boxTerms.visible = row !== undefined;
    this.showCosts(view, row, bulk?.price);
    this.showMilestones(view.listRwd, view.proVal, view.labVal);
    // What follows reads the row. Without one the buttons are already disabled and the terms
    // hidden, so the old texts may stay.
    if (!row) return;
    const item = itemPrice(row);
    view.icon.dataSource = item && { dwBaseId: item.id };
    view.labResCnt.text = StrTools.getCurrencyStr(meansFor(row).items);
    view.labInevtime.text = drawsToGuarantee(row, this.drawRecord);
    view.boxResCnt.visible = row.dayTime > 0;
    view.labCnt.text = row.dayTime ? paidLeft(row) : '';
    view.checkCrazy.visible = view.imgCrazy.visible = mayDrawInBulk();
  }

  openGiftPanel(): void {
    const row = this.giftRow;
    if (row) ActGiftManager.getMe().open(row.rmbGift, row.key2, 'tx_qmlb.png');
  }

  // ---- drawing ----

  private drawFor(counttype: number): void {
    const row = this.summonTpl;
    if (row && !this.spinning) drawThings(row, counttype, () => this.openGiftPanel());
  }

  private handleRet(result: OperResult): void {
    this.spinning = false;
    // Replies for other summon types arrive here too and must not move this wheel.
    if (result.dwRet !== SummonCode.DRAWN || Number(result.p1) !== this.summonType) return;
    this.withhold(result);
    const isSingle = result.p3 === SummonType.ONE;
    // A draw of many stops on its last prize, a single draw on its only one.
    this.slot = this.slotOf(drawnIn(result).at(isSingle ? 0 : -1));
    // Only a single draw on an open page is worth the turn; otherwise the pointer is set at once
    // and the result revealed.
    if (!isSingle || !this.isOpen) {
      this.endSpin();
      return;
    }
    this.spinning = true;
    // Three full turns and then the slot: slot 3 lies at 3 × 45 = 135 degrees, so the pointer runs
    // to 1215.
    tween(this.view.imgPoint, { rotation: SPIN.degrees + this.slot * SLOT_ANGLE }, SPIN.ms, {
      ease: ease.cubicInOut,
      replace: true,
      onDone: () => this.endSpin(),
    });
  }

  /** A bulk draw sums its prizes up, so they may be found only by their item. With a stranger the pointer stays. */
  private slotOf(drawn?: Drawn): number {
    const alike = this.prizes.filter(({ itemID }) => itemID === drawn?.dwBaseId);
    const prize =
      alike.find(({ count }) => count === drawn?.dwCount) ?? alike.findLast(({ count }) => count <= drawn!.dwCount);
    return prize ? prize.sort - 1 : this.slot;
  }

  private endSpin(): void {
    this.spinning = false;
    // A result can come in before the page was ever built, and then there is no pointer to set.
    if (this._uiInited) {
      stopTweens(this.view.imgPoint);
      // The same direction without the full turns, 1215 becoming 135. If they stayed, the next
      // spin would start near its end and hardly move.
      this.view.imgPoint.rotation = this.slot * SLOT_ANGLE;
    }
    this.reveal();
  }

  override afterClose(): void {
    // Closing in the middle of a spin stops the tween, so its onDone can't be counted on; the
    // withheld result is revealed here instead.
    this.endSpin();
  }
}

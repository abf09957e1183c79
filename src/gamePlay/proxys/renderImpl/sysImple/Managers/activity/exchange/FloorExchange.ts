import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { huodongzi13UI } from '#ui/huodongzi13UI';
import { SysRef } from '../../../SysRef.ts';
import { IntroPanel } from '../../Others/IntroPanel.ts';
import { bindBalance } from '../../shop/money.ts';
import type { ShopEntry, ShopGoods, ShopView } from '../../shop/ShopEntry.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { ActivityImpl } from '../base/ActivityImpl.ts';
import { ClosingReminder } from '../base/ClosingReminder.ts';
import type { Floor } from './GrainRainExchangeCell.ts';

const Text = { CLOSES_SOON: 1667, HELP: 1673 } as const;
/** The parameter with the days before its end from which the player is reminded. */
const REMINDER_DAYS = 939;

/** A festival's shop, whose goods stand on floors that open one after the other. Its dot is lit until it has been seen. */
export abstract class FloorExchange extends ActivityImpl<huodongzi13UI> implements ShopView {
  private readonly reminder = new ClosingReminder(this, REMINDER_DAYS, (days) =>
    StrTools.toStr(Text.CLOSES_SOON, [days, this.actControlTpl.name]),
  );
  private goods: readonly ShopGoods[] = [];
  /** The floor that was the highest when the goods were last asked for. */
  private askedAt = -1;

  constructor(id: number, frame: ActFrameManager) {
    super(huodongzi13UI, id, frame, { atlas: 'shop.json' });
  }

  /** Writes how far the player has come. */
  protected abstract renderHeader(): void;

  /** What a floor shows of the score that opens it, where one does. */
  protected gateOf(_floor: number): Floor['gate'] {
    return undefined;
  }

  // ---- what it hears ----

  override initManager(): void {
    SysRef.shopManager.addView(this);
    this.listen(UINotice.MAP_CHANGE, this.openGrainExChangeTips);
  }

  override infoUpdate(): void {
    this.openGrainExChangeTips();
  }

  private openGrainExChangeTips(): void {
    this.reminder.check();
  }

  checkUpdateInfo({ tpl, goodsArr, balance }: ShopEntry): void {
    if (!this.isOpen || tpl.id !== this.shopId) return;
    const { icon, labResCnt, listShop } = this.view;
    this.goods = goodsArr;
    bindBalance(icon, labResCnt, balance);
    this.renderFloors();
    // to the first that is locked
    listShop.scrollTo(listShop.array.length - this.topFloor - 1);
  }

  checkUpdateGoods(goods: ShopGoods): void {
    if (this.goods.includes(goods)) this.redraw();
  }

  // ---- what it knows ----

  private get shopId(): number {
    return Number(this.actControlTpl.orther);
  }

  /** The highest that is open. */
  protected get topFloor(): number {
    return Number(this.info.value);
  }

  override checkTip(): boolean {
    return !this._uiInited;
  }

  // ---- what it shows ----

  override initPanel(): void {
    this.view.btnIntro.on('tap', this, () => IntroPanel.getMe().showIntro(Text.HELP));
    this.refreshTip();
  }

  override preOpen(): void {
    this.askedAt = -1;
  }

  override renderPanel(): void {
    this.view.labTitle.text = this.actControlTpl.name;
    this.renderHeader();
    this.renderFloors();
    if (this.askedAt === this.topFloor) return;
    this.askedAt = this.topFloor;
    SysRef.shopManager.reqShopLog(this.shopId);
  }

  private renderFloors(): void {
    const numbers = [...new Set(this.goods.map(({ ins }) => ins.floor_num))].sort((a, b) => b - a);
    this.view.listShop.array = numbers.map((floor) => ({
      floor,
      goods: this.goods.filter(({ ins }) => ins.floor_num === floor),
      isLocked: floor > this.topFloor,
      gate: this.gateOf(floor),
    }));
  }
}

/*
 * Shows a hero's fragments and offers what can be done with them: look at the hero, compose, melt,
 * or see where more can be had. The entry that `TipsWrapper` picks hands over an item, and
 * `renderInfo` decides from its recipe and template which buttons appear. The handlers then read
 * that same `_info` again, so they rely on what the visibility of their buttons has already ruled
 * out.
 */
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemNotice } from '#gamePlay/proxys/logicImpl/ItemNotice';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { daojutips3UI } from '#ui/daojutips3UI';
import { Framework } from '#vesk/framework/Framework';
import { SysRef } from '../../SysRef.ts';
import { BagCmd } from '../bag/BagCmd.ts';
import { piecesNeeded, recipesOf, timesComposable } from '../bag/bagRules.ts';
import { CardSoulResolveTip } from '../bag/CardSoulResolveTip.ts';
import { CardTool } from '../card/CardTool.ts';
import { BatchComPanel } from '../item/BatchComPanel.ts';
import { GetWayTip } from './GetWayTip.ts';
import { HeldItemTip } from './HeldItemTip.ts';

/** The job of fragments that may become anybody. */
const ANYBODY = -1;

/** The tip of a hero's fragments. The answer to composing them closes it. */
export class FragmentTips extends HeldItemTip<daojutips3UI> {
  constructor() {
    super(daojutips3UI);
  }

  openTips(item: Item, canOper = false): void {
    this.open(item, canOper);
  }

  override initPanel(): void {
    const { btnDetail, btnComp, btnMelt, btnWay } = this.view;
    btnDetail.on('tap', this, this.showHero);
    btnComp.on('tap', this, this.compose);
    btnMelt.on('tap', this, this.melt);
    btnWay.on('tap', this, () => GetWayTip.getMe().open(this._info));
  }

  /**
   * Nothing here is chosen by the player, so a change of the heap may simply repeat the whole
   * rendering.
   */
  override draw(): void {
    this.renderInfo();
  }

  override renderInfo(): void {
    const { view, _info: item } = this;
    view.boxItem.dataSource = item;
    const { name, canMelt } = item.baseInfo!;
    const [recipe] = recipesOf(item);
    if (Framework.getInstance().isDebug) view.labName.text = `${name}${item.i64Id ?? item.dwBaseId}`;
    // An item without a recipe fails the first test, since `undefined` is not 1. `showHero` takes
    // the first product of the first recipe unchecked and depends on this condition.
    view.btnDetail.visible = recipe?.products.length === 1 && recipe.job !== ANYBODY;
    view.btnWay.visible = ItemTool.getAccessList(item).length > 0;
    view.boxLinks.visible = view.btnDetail.visible || view.btnWay.visible;
    view.btnMelt.visible = canMelt !== 0;
    // Grey is only a hint: the button still answers a tap, and `compose` deals with zero times as
    // well.
    view.btnComp.gray = !timesComposable(item);
    // Needs both the permission to operate and an `i64Id`, which the request in `compose` takes
    // for granted.
    view.boxBtn.visible = this._canOper && Boolean(item.i64Id);
  }

  private showHero(): void {
    const cardid = recipesOf(this._info)[0]!.products[0]![0]!;
    SysRef.cardLibraManager.openCardBySign(CardTool.getSign(cardid));
  }

  /** With too few pieces it is the server that says so. */
  private compose(): void {
    // Enough pieces for two or more heroes lead to the panel that asks how many. For 0 or 1 time
    // the request goes out at once, and `nCnt` is then a number of pieces, not of heroes.
    const { _info: item } = this;
    const times = timesComposable(item);
    if (times > 1) BatchComPanel.getMe().open(item);
    else this.request(ItemNotice.REQ_BATCH_USE, { i64ID: item.i64Id!, nCnt: piecesNeeded(item) }, BagCmd.RET_FRAG_COMP);
  }

  private melt(): void {
    // `_info` is read after the closing, so `closeMe` has to leave it in place.
    this.closeMe();
    CardSoulResolveTip.getMe().open(this._info);
  }
}

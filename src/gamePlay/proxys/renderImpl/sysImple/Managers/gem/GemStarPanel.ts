/*
 * Supplies the star variant of the shared step window: the row that starId leads to, the two
 * possible costs and the request. The base draws from these and takes the result of renderCost as
 * what is lacking, so a gem must have a next star before it is opened here.
 */
import type { GemTpl } from '#game/resource/pattern/GemTpl';
import { baoshi5UI } from '#ui/baoshi5UI';
import { SysRef } from '../../SysRef.ts';
import type { AttrStep } from '../attr/riseRows.ts';
import { itemOf } from '../card/backItems.ts';
import { CoinType } from '../shop/CoinType.ts';
import { AwakenOper, GemCmd } from './GemCmd.ts';
import { GemStepPanel } from './GemStepPanel.ts';
import type { Stock } from './growthRules.ts';
import { gemRow } from './socketRules.ts';

/** Gives a divine stone or an awakened gem its next star. */
export class GemStarPanel extends GemStepPanel<baoshi5UI> {
  constructor() {
    super(baoshi5UI);
  }

  protected get step() {
    const { starId, star, awakening } = this._info.tpl;
    const next = gemRow(starId)!;
    // An awakened gem gives no texts, which makes the base hide the description box.
    return { next, texts: awakening ? [] : next.starText, from: star, to: next.star };
  }

  protected override isListed({ value, nextvalue }: AttrStep): boolean {
    return nextvalue > value;
  }

  protected renderCost(): number {
    const { tpl } = this._info;
    const cells = ([lot]: GemTpl['starCost'], stock: Stock) =>
      lot ? [{ ...itemOf(lot.dwBaseId, 1), count: stock(lot.dwBaseId), needCnt: lot.dwCount }] : [];
    const costs = [...cells(tpl.starCostStone, this.stock), ...cells(tpl.starCost, CoinType.getItemNum)];
    this.view.listCost.array = costs;
    // The stone is listed before the item, so it is named first if both are short. Holding 2 of 3
    // gives its id, holding 3 of 3 passes on to the item.
    return costs.find(({ count, needCnt }) => count < needCnt)?.dwBaseId ?? 0;
  }

  protected confirm(): void {
    const address = SysRef.gemManager.addressOf(this._info);
    if (!this._info.tpl.awakening) this.request(GemCmd.REQ_STAR, address, GemCmd.RESULT);
    else this.request(GemCmd.REQ_AWK_OPER, { operate: AwakenOper.AwakenUpStar, ...address }, GemCmd.RESULT);
  }
}

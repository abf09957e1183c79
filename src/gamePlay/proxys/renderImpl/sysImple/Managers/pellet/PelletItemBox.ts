import { PelletItemBoxUI } from '#ui/cells/PelletItemBoxUI';
import { itemOf } from '../card/backItems.ts';
import { CoinType } from '../shop/CoinType.ts';
import { PelletItemTips } from './PelletItemTips.ts';
import type { Potion } from './pelletRules.ts';

/** A potion, with how many of it are in the bag and how many the hero has drunk. */
export class PelletItemBox extends PelletItemBoxUI<Potion> {
  override onAwake(): void {
    this.on('tap', this, () => PelletItemTips.getMe().open(this.dataSource!));
  }

  protected override showData({ tpl, uses }: Potion): void {
    const item = itemOf(tpl.itemID, 1, { showCount: false });
    this.ctn.dataSource = item;
    this.labName.text = item.baseInfo!.name;
    this.num.text = CoinType.getItemNum(tpl.itemID);
    this.count.text = `${uses}/${tpl.maxCount}`;
  }
}

import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { RuinsCellUI } from '#ui/cells/RuinsCellUI';

/** An item by itself, or with how often in a hundred it is drawn. */
type Shown = Item | { item: Item; per: string };

export class RuinsCell extends RuinsCellUI<Shown> {
  protected override showData(shown: Shown): void {
    const { item, per } = 'per' in shown ? shown : { item: shown, per: '' };
    this.ctn.dataSource = item;
    this.labName.text = per ? '' : (item.baseInfo?.name ?? '');
    this.per.visible = per !== '';
    this.per.text = `${per}%`;
  }
}

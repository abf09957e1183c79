import type { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { TrainCostCellUI } from '#ui/cells/TrainCostCellUI';
import { CoinType } from '../../shop/CoinType.ts';

interface Choice {
  item: ItemTpl;
  chosen: boolean;
}

/** An item to train with, and how many the player has. */
export class TrainCostCell extends TrainCostCellUI<Choice> {
  protected override showData({ item, chosen }: Choice): void {
    this.ctn.dataSource = { dwBaseId: item.id };
    this.labName.text = item.name;
    this.labName.color = QualityType.getColor(item.quality);
    this.count.text = CoinType.getItemNum(item.id);
    this.cSelect.selected = chosen;
  }
}

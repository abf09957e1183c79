import type { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { QualityType } from '#gamePlay/proxys/logicImpl/QualityType';
import { TrainCostCellUI } from '#ui/cells/TrainCostCellUI';
import { CoinType } from '../../shop/CoinType.ts';
import { ItemTips } from '../../tips/ItemTips.ts';

interface Choice {
  item: ItemTpl;
  chosen: boolean;
}

/** An item to train with, and how many the player has. Who has none is shown where to find it. */
export class TrainCostCell extends TrainCostCellUI<Choice> {
  override onAwake(): void {
    this.on('tap', this, () => {
      const { id } = this.dataSource!.item;
      if (!CoinType.getItemNum(id)) ItemTips.getMe().openId(id);
    });
  }

  protected override showData({ item, chosen }: Choice): void {
    this.ctn.dataSource = { dwBaseId: item.id };
    this.labName.text = item.name;
    this.labName.color = QualityType.getColor(item.quality);
    this.count.text = CoinType.getItemNum(item.id);
    this.cSelect.selected = chosen;
  }
}

import { ease, type Sprite, tween } from '#engine';
import { ItemKind } from '#game/resource/pattern/ItemKind';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { BagCellUI } from '#ui/cells/BagCellUI';
import { BagGrid } from '../item/BagGrid.ts';
import { CoinType } from '../shop/CoinType.ts';
import { isReady, piecesNeeded } from './bagRules.ts';

const BOUNCE = { scale: 0.9, ms: 100 };

/** The icon of a cell in the bag, which gives way under a tap. */
export function addBagIcon(imgCtn: Sprite): BagGrid {
  const icon = imgCtn.addChild(new BagGrid());
  icon.scale = 1;
  const back = () => tween(imgCtn, { scale: 1 }, BOUNCE.ms, { ease: ease.bounceIn });
  imgCtn.on('tap', icon, () => {
    tween(imgCtn, { scale: BOUNCE.scale }, BOUNCE.ms, { ease: ease.bounceIn, replace: true, onDone: back });
  });
  return icon;
}

/** One thing in the bag, with its dot; fragments say how many there are and are needed. */
export class BagCell extends BagCellUI<Item | null> {
  icon!: BagGrid;

  /** Whether there is something to do with an item now. */
  static needTip(item: Item): boolean {
    return isReady(item, MyLogicData.getLevel(), CoinType.getCoinNum);
  }

  override onAwake(): void {
    this.icon = addBagIcon(this.imgCtn);
  }

  protected override showData(item: Item | null): void {
    this.icon.info = item;
    const needed = item && ItemKind.isCardFragment(item) ? piecesNeeded(item) : 0;
    this.imgProBG.visible = needed > 0;
    if (needed) {
      const count = item!.dwCount ?? 0;
      this.proFragment.value = Math.min(1, count / needed);
      this.labProgress.text = `${count}/${needed}`;
    }
    this.checkNeedTip();
  }

  checkNeedTip(): void {
    const item = this.dataSource;
    this.imgTipUse.visible = Boolean(item && BagCell.needTip(item));
  }
}

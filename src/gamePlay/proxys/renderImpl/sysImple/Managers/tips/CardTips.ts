import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { daojutips16UI } from '#ui/daojutips16UI';
import { CardStarItemTpl } from '../card/tpl/CardStarItemTpl.ts';
import { TipsBase } from '../Others/TipsBase.ts';

interface Wanted {
  itemId: number;
  title: string;
  /** Any hero of a camp will do. */
  isCamp: boolean;
  name: string;
}

/** The global parameter that lists where heroes come from. */
const HERO_WAYS = 689;

/** Where to get what a hero needs for his next star: other heroes, or an item. */
export class CardTips extends TipsBase<daojutips16UI, Wanted> {
  constructor() {
    super(daojutips16UI);
  }

  openID(itemId: number, title: string, isCamp = false, name = ''): void {
    this.open({ itemId, title, isCamp, name });
  }

  override renderInfo(): void {
    const { labTitle, imgCtn, labName, boxGetWay, listGetWay } = this.view;
    const { itemId, title, isCamp, name } = this._info;
    const item: Item = { dwBaseId: itemId };
    imgCtn.dataSource = item;
    const { cardID } = item.baseInfo!;
    const hero = cardID ? QueryTools.getCretTpl(cardID) : null;
    const anyHero = !hero && isCamp ? CardStarItemTpl.get(itemId) : null;
    const ways = hero || isCamp ? ItemTool.waysOf(this.getGpS(HERO_WAYS), itemId) : ItemTool.getAccessList(item);
    labTitle.text = title;
    labName.text = hero?.name ?? anyHero?.name ?? (name || item.baseInfo!.name);
    listGetWay.array = ways;
    boxGetWay.visible = ways.length > 0;
  }
}

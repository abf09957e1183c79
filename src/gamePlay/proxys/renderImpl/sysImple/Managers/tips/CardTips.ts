import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemTool, type WayToItem } from '#gamePlay/proxys/logicImpl/ItemTool';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { daojutips16UI } from '#ui/daojutips16UI';
import { CardStarItemTpl } from '../card/tpl/CardStarItemTpl.ts';
import { obstacleOn } from '../Others/runtime/GetItemCell.ts';
import { TipsBase } from '../Others/TipsBase.ts';

interface Wanted {
  itemId: number;
  title: string;
  /** Any hero of a camp will do. */
  isCamp: boolean;
  name: string;
}

/** Of the items that stand for heroes, those that become one. */
const HERO_CARD = 2;

const waysTo = (dwBaseId: number) => ItemTool.getAccessList({ dwBaseId, baseInfo: ItemTpl.get(dwBaseId)! });

/** All that brings some hero of a camp, or what stands for one: each way once, and for somebody who is there now. */
function waysToAny({ id, camp }: CardStarItemTpl): WayToItem[] {
  const heroes = CardStarItemTpl.all.filter((one) => one.type === HERO_CARD && (camp < 0 || one.camp === camp));
  const ways = [...heroes.map((hero) => hero.id), id].flatMap(waysTo);
  return [...new Set(ways.map((way) => way.id))].map((wayId) => {
    const alike = ways.filter((way) => way.id === wayId);
    return alike.find((way) => !obstacleOn(way)) ?? alike[0]!;
  });
}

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
    const ways = anyHero ? waysToAny(anyHero) : waysTo(itemId);
    labTitle.text = title;
    labName.text = hero?.name ?? anyHero?.name ?? (name || item.baseInfo!.name);
    listGetWay.array = ways;
    boxGetWay.visible = ways.length > 0;
  }
}

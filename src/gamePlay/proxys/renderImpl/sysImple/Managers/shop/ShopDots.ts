import { LoginInfo } from '#game/kyr/login/LoginInfo';
import { SaveDataEnum } from '#game/kyr/login/SavedData';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { heldOf } from '../item/holdings.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { isUnlocked } from './progress.ts';
import { ShopID } from './ShopCmd.ts';
import type { ShopEntry, ShopGoods } from './ShopEntry.ts';
import { buyableOf } from './shopRules.ts';

/** Shops and goods have too many numbers for `genType`: their dots lie far above those of all features. */
const dotsFrom = (first: number) => (id: number) => first + id;
export const shopDot = dotsFrom(61e9);
export const tabDot = dotsFrom(62e9);
export const goodsDot = dotsFrom(63e9);

const hasAllFreeRefreshes = ({ tpl, ins }: ShopEntry) =>
  tpl.id === ShopID.MYTH && tpl.freeRefreshNum > 0 && ins?.times_free === 0;

/** The window points at chosen goods only; a feature's shop at whatever has been unlocked. */
const isWorthALook = ({ tpl }: ShopEntry, goods: ShopGoods) =>
  (tpl.tabIndex >= 0 ? goods.tpl.showRdTip !== 0 : isUnlocked(goods.tpl)) && buyableOf(goods, heldOf) > 0;

/** The red dots of all shops, of their tabs and of their goods. */
export class ShopDots {
  /** The day of the zone on which the window was last opened. */
  openedOn = 0;
  private lit = new Set<number>();

  /** Works all of them out. Gives whether the city's shop has one, which it has only until the day's first visit. */
  check(entries: Iterable<ShopEntry>): boolean {
    const lit = new Set<number>();
    let inWindow = false;
    for (const entry of entries) {
      const { id, tabIndex } = entry.tpl;
      const worthy = entry.goodsArr.filter((goods) => isWorthALook(entry, goods));
      if (!worthy.length && !hasAllFreeRefreshes(entry)) continue;
      for (const { tpl } of worthy) lit.add(goodsDot(tpl.id));
      lit.add(shopDot(id));
      if (tabIndex < 0) continue;
      lit.add(tabDot(tabIndex));
      inWindow = true;
    }
    for (const dot of this.lit) if (!lit.has(dot)) RDBinder.sendTip(this, dot, false);
    for (const dot of lit) RDBinder.sendTip(this, dot, true);
    this.lit = lit;
    return inWindow && !this.dismiss();
  }

  /** Whether the player has looked in today. That is saved, so that it holds for the rest of the day. */
  private dismiss(): boolean {
    const { savedData } = LoginInfo;
    const today = MyLogicData.data!.openSrvDay;
    if (savedData.getSaveData(SaveDataEnum.SHOP_SHARE_TIP_DAY) === today) return true;
    if (this.openedOn !== today) return false;
    savedData.changeData([{ type: SaveDataEnum.SHOP_SHARE_TIP_DAY, data: today }]);
    return true;
  }
}

import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { getFullResUrl } from '#game/resource/loader/ResType';
import { ItemTpl } from '#game/resource/pattern/ItemTpl';
import { Coin } from '#gamePlay/proxys/logicImpl/Coin';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { GetWayTip } from '../tips/GetWayTip.ts';
import { CoinTpl } from './tpl/CoinTpl.ts';

/** The currencies as the player meets them: their names, pictures and amounts, and the ways to more. */
export class CoinType extends Coin {
  static getTpl(type: number): CoinTpl | null {
    return CoinTpl.get(type);
  }

  static getCoinName(type: number): string {
    return CoinType.getTpl(type)?.name ?? '';
  }

  static getCoinItem(type: number): number {
    const row = CoinType.getTpl(type);
    if (!row) SendMsgTools.message(`资源没有对应道具 资源类型${type}`);
    return row?.item ?? 0;
  }

  static getItemIcon(itemId: number): string {
    return String(ItemTpl.get(itemId)?.icon ?? '');
  }

  static getCoinResId(type: number): string {
    const item = CoinType.getTpl(type)?.item;
    return item ? CoinType.getItemIcon(item) : '';
  }

  static getCoinIcon(type: number): string {
    const icon = CoinType.getCoinResId(type);
    return icon && getFullResUrl('icon', icon);
  }

  /** How much the player has. */
  static getCoinNum(type: number): number {
    return Math.max(0, MyLogicData.data?.wealth.getNumByType(type) ?? 0);
  }

  /** How many of an item are in the bag. */
  static getItemNum(itemId: number): number {
    return MyLogicData.data?.bag.getItemCountByBaseId(itemId) ?? 0;
  }

  /** Whether what leads to more of a currency is open to the player. Where there is no game around a view, it is. */
  static hasWay(type: number): boolean {
    return type !== CoinType.GOLD || (SysRef.funcopenManager?.sysAvailable(FunID.GOLD) ?? true);
  }

  /** Leads to where more of a currency can be had. For diamonds there is no such place. */
  static getCoinWay(type: number): void {
    if (type === CoinType.GOLD) SysRef.openMe('goldManager');
    else if (type === CoinType.COLOR_DIAMOND) SysRef.openMe('rechargeManager');
    else if (type !== CoinType.YB) GetWayTip.getMe().openID(CoinType.getCoinItem(type));
  }
}

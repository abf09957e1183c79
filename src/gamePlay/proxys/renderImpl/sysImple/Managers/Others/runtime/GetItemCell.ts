import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { WayToItem } from '#gamePlay/proxys/logicImpl/ItemTool';
import { PfApi } from '#pf/PfApi';
import { GetItemCellUI } from '#ui/cells/GetItemCellUI';
import { SysRef } from '../../../SysRef.ts';
import { NoGuildText } from '../../clan/ClanRoom.ts';
import { MyClanData } from '../../clan/MyClanData.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import { ShopID } from '../../shop/ShopCmd.ts';
import { GameAction } from '../GameAction.ts';

/** For what only a guild has. Before anybody may join one, its level is the reason. */
const whyNotMember = () =>
  MyClanData.CalnId || !SysRef.funcopenManager.sysAvailable(FunID.CLAN) ? '' : StrTools.toStr(NoGuildText.PLAIN);

/** The ways to what changes with time, or has pages that open later, by their numbers: why an item isn't to be had there now. */
const OFFERS: Readonly<Record<number, (itemId: number) => string>> = {
  3: (itemId) => SysRef.fateFuseManager.whyClosed(itemId),
  16: (itemId) => SysRef.shopManager.whyMissing(itemId),
  18: whyNotMember,
  20: (itemId) => SysRef.shopManager.whyMissing(itemId, ShopID.CLAN),
  24: whyNotMember,
  31: (itemId) => SysRef.rechargeFrame.whyMissing(itemId),
  36: (itemId) => SysRef.turnTableManager.whyClosed(itemId),
  49: (itemId) => SysRef.eleInsManager.whyClosed(itemId),
  81: (itemId) => SysRef.dailyTaskManager.whyMissing(itemId),
  90: (itemId) => (SysRef.signManager.brings(itemId) ? '' : '本轮没有'),
  93: () => SysRef.fashionShopManager.whyClosed,
};

/** Why a way leads to no such thing now, if so. */
export const obstacleOn = ({ id, itemId, funid }: WayToItem): string =>
  OFFERS[id]?.(itemId) || SysRef.funcopenManager.sysAvailable(funid, false, true);

/** One way to get an item. A tap goes there, unless that is still closed, or has no such item now: then it says so. */
export class GetItemCell extends GetItemCellUI<WayToItem | null> {
  override onAwake(): void {
    this.on('tap', this, this.go);
  }

  protected override showData(way: WayToItem | null): void {
    this.visible = Boolean(way);
    if (!way) return;
    const reason = obstacleOn(way);
    this.textWay.text = way.desc;
    const { openDesc } = this;
    openDesc.visible = reason !== '';
    openDesc.text = reason;
    this.btnGoto.visible = !reason && PfApi.getMe().canPay();
  }

  private go(): void {
    const { id, itemId } = this.dataSource!;
    if (this.btnGoto.visible) GameAction.doAction(id, { itemId });
  }
}

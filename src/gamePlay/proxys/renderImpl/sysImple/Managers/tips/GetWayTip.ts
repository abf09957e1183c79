import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemTool } from '#gamePlay/proxys/logicImpl/ItemTool';
import { QueryTools } from '#gamePlay/proxys/logicImpl/QueryTools';
import { daojutips12UI } from '#ui/daojutips12UI';
import { INK } from '../item/ItemInfoBox.ts';
import { HeldItemTip } from './HeldItemTip.ts';

/** Longer descriptions are scrolled. */
const HIGHEST_DESC = 150;

/**
 * Where an item can be had: what a price that the player can't pay leads to.
 *
 *     GetWayTip.getMe().openID(300001);
 */
export class GetWayTip extends HeldItemTip<daojutips12UI> {
  constructor() {
    super(daojutips12UI);
  }

  /** With `emptyMsg` an item that can be had nowhere only floats that. */
  openID(dwBaseId: number, emptyMsg?: string): void {
    const item: Item = { dwBaseId };
    QueryTools.readItemTemplate(item);
    if (emptyMsg && !ItemTool.getAccessList(item).length) SendMsgTools.message(emptyMsg);
    else this.open(item);
  }

  override draw(): void {
    this.view.boxItem.dataSource = this._info;
  }

  override renderInfo(): void {
    const { pDesc, htmlDesc, listGetWay, labNone } = this.view;
    htmlDesc.html = StrTools.formatHTML(this._info.baseInfo!.desc, INK, htmlDesc.fontSize);
    pDesc.height = Math.min(HIGHEST_DESC, htmlDesc.height);
    pDesc.vertical.value = 0;
    const ways = ItemTool.getAccessList(this._info);
    listGetWay.array = ways;
    listGetWay.scrollTo(0);
    listGetWay.visible = ways.length > 0;
    labNone.visible = ways.length === 0;
  }
}

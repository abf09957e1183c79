/*
 * Shows one offer for the current mine, either a buff or an addition, and acts when it is taken. A
 * buffId in the row tells the two apart, in showData as in take. A buff leads on to the select
 * panel; an addition is requested from the server at once, free or for an item. Either way the
 * panel that came with the offer is closed.
 */
import { SendMsgTools } from '#game/kyr/render/sysTools/SendMsgTools';
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { DragonVeinBuffBoxUI } from '#ui/cells/DragonVeinBuffBoxUI';
import { SysRef } from '../../../SysRef.ts';
import { heldOf } from '../../item/holdings.ts';
import type { ManagerBase } from '../../ManagerBase.ts';
import { CoinIcon } from '../../shop/CoinIcon.ts';
import { nameOf } from '../../shop/money.ts';
import { DragonVeinBuffType, DragonVeinCmd, DragonVeinQueryType, YIELD_ADDITION } from '../DragonVeinCmd.ts';
import { DragonVeinData } from '../DragonVeinData.ts';
import type { DragonVeinAdditionTpl } from '../tpl/DragonVeinAdditionTpl.ts';
import type { DragonVeinBuffTpl } from '../tpl/DragonVeinBuffTpl.ts';
import { buffsOn, lookOfStatus } from './buffLooks.ts';
import { DragonVeinBuffSelectPanel } from './DragonVeinBuffSelectPanel.ts';

const Text = { TOO_FEW: 78, FREE: 1804 };

const isOnMine = (id: number) => buffsOn(DragonVeinData.getMineData()).some(({ buffId }) => buffId === id);
/**
 * Only the YIELD_ADDITION row can be free, and only while getFreeAddition() gives a falsy value.
 * The price shown, the check of the items held and the call after the request all depend on this.
 */
const isFree = ({ id }: DragonVeinAdditionTpl) => id === YIELD_ADDITION && !SysRef.dragonVeinManager.getFreeAddition();

interface Offer {
  row: DragonVeinBuffTpl | DragonVeinAdditionTpl;
  panel: ManagerBase;
}

/** A buff that heroes bring, or an addition that is bought. */
export class DragonVeinBuffBox extends DragonVeinBuffBoxUI<Offer> {
  override onAwake(): void {
    for (const button of [this.add1, this.add2]) button.on('tap', this, this.take);
  }

  protected override showData({ row }: Offer): void {
    const isBuff = 'buffId' in row;
    const { icon, name, desc } = isBuff ? lookOfStatus(row.buffId) : row;
    this.icon.resID = icon || '';
    this.labName.text = name;
    this.desc.html = StrTools.formatHTML(desc);
    this.box1.visible = isBuff;
    this.box2.visible = !isBuff;
    if (isBuff) {
      this.action.text = String(DragonVeinData.getMineTpl()?.heroAction ?? '');
      // Only a HERO buff already on the mine is barred from being taken again; other buff types
      // stay open.
      this.add1.disabled = row.buffType === DragonVeinBuffType.HERO && isOnMine(row.buffId);
      return;
    }
    const [item = 0, count = 0] = row.item;
    this.additionIcon.visible = !isFree(row);
    this.additionIcon.getScript(CoinIcon)!.itemID = item;
    this.costnum.text = isFree(row) ? StrTools.toStr(Text.FREE) : StrTools.heldOf(heldOf(item), count);
    this.add2.disabled = isOnMine(row.id);
  }

  private take(): void {
    const { row, panel } = this.dataSource!;
    if ('buffId' in row) {
      panel.closeMe();
      DragonVeinBuffSelectPanel.getMe().open(row);
      return;
    }
    const [item = 0, count = 0] = row.item;
    const { mineId } = DragonVeinData.getMineData()!;
    const query = { querytype: DragonVeinQueryType.QT_ITEM_BUFF, parm1: mineId, parm2: row.id };
    // Too few items end in a message and no request. useFreeAddition() runs only after request()
    // has returned a truthy value, so a request that did not go through leaves the free addition
    // untouched.
    if (!isFree(row) && heldOf(item) < count) SendMsgTools.msgByID(Text.TOO_FEW, [nameOf(item)]);
    else if (panel.request(DragonVeinCmd.REQ_DRAGON_VEIN, query, DragonVeinCmd.RET_DETAIL) && isFree(row))
      SysRef.dragonVeinManager.useFreeAddition();
    panel.closeMe();
  }
}

/*
 * Shows the player's head, a ticket count and a dot. The count is bound to its label, whereas the
 * dot follows a number read from the bag, which is asked for again on each bag update. `use`
 * touches no part of the window itself and leaves that to those bindings.
 */
import { defineViews, type Image, type Label, type Layout, registerClass, View } from '#engine';
import { ItemOper } from '#features/bag/ItemOper';
import { ManagerBase } from '#features/ManagerBase';
import { RoleHeadBox } from '#features/Others/runtime/RoleHeadBox';
import { RDBinder } from '#features/redDot/RDBinder';
import { EditorImg } from '#game/kyr/render/sysTools/comp/EditorImg';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';

/** A dot that no feature lights. */
const DOT = 9999;

/** Items of the game. */
export const TICKET = 320001;
export const CHEST = 310001;

interface PurseUI extends View {
  boxHead: RoleHeadBox;
  labTickets: Label;
  imgTip: Image;
}

const layout: Layout = {
  is: 'View',
  set: { width: 750, height: 300 },
  children: [
    { is: 'RoleHeadBox', var: 'boxHead' },
    { is: 'Label', var: 'labTickets', set: { x: 120, y: 180 } },
    { is: 'Image', var: 'imgTip', set: { x: 60, y: 180, skin: 'ui/baseUI/red-dot.png' } },
  ],
};

class PurseView extends View {
  protected override createChildren(): void {
    const folder = 'gamePlay.proxys.renderImpl.sysImple.Managers.Others.runtime';
    // The layout names `RoleHeadBox`, so the class is registered before the scene is loaded.
    registerClass(`${folder}.RoleHeadBox`, RoleHeadBox);
    registerClass('game.kyr.render.sysTools.comp.EditorImg', EditorImg);
    defineViews({ testPurse: layout });
    this.loadScene('testPurse');
  }
}

/** Shows what the player has, stays open whatever happens, and has a dot as long as there is a chest to open. */
export class Purse extends ManagerBase<PurseUI> {
  constructor() {
    super(PurseView as new () => View as new () => PurseUI, { special: true });
  }

  override initManager(): void {
    // The watched number is a plain function of the bag and announces no change by itself, so it
    // has to be read anew when the bag is updated.
    this.listen(ItemCmd.UPDATE_BAG_ITEM, () => RDBinder.recheck(this));
  }

  override initPanel(): void {
    const { labTickets, imgTip } = this.view;
    SysRef.othersManager.bindItemNum(TICKET, labTickets);
    RDBinder.bindRD(imgTip, DOT);
    // Returns a count, not a yes or no: 2 for two chests, 0 once the last is gone. The image is
    // bound to the same `DOT`, which ties the two together.
    RDBinder.watch(this, DOT, () => MyLogicData.data!.bag.getItemCountByBaseId(CHEST));
  }

  /** Uses one of an item up. */
  use(dwBaseId: number): void {
    ItemOper.useItem(MyLogicData.data!.bag.getItemByBaseId(dwBaseId) as Item);
  }
}

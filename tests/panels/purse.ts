import { defineViews, type Label, View } from '#engine';
import { UIStage } from '#game/kyr/render/UIStage';
import type { Item } from '#gamePlay/proxys/logicImpl/Item';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { ItemOper } from '#gamePlay/proxys/logicImpl/ItemOper';
import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { ManagerBase } from '#gamePlay/proxys/renderImpl/sysImple/Managers/ManagerBase';
import { RDBinder } from '#gamePlay/proxys/renderImpl/sysImple/Managers/redDot/RDBinder';
import { RDType } from '#gamePlay/proxys/renderImpl/sysImple/Managers/redDot/RDType';
import { SysRef } from '#gamePlay/proxys/renderImpl/sysImple/SysRef';

/** Items of the game. */
export const TICKET = 320001;
export const CHEST = 310001;
const GOLD = 1;
const DIAMONDS = 2;

interface PurseUI extends View {
  labGold: Label;
  labDiamonds: Label;
  labTickets: Label;
  imgTip: Label;
}

class PurseView extends View {
  protected override createChildren(): void {
    this.loadScene('testPurse');
  }
}

/** Shows what the player has, stays open whatever happens, and has a dot as long as there is a chest to open. */
export class Purse extends ManagerBase<PurseUI> {
  constructor() {
    defineViews({
      testPurse: {
        is: 'View',
        children: ['labGold', 'labDiamonds', 'labTickets', 'imgTip'].map((name) => ({ is: 'Label', var: name })),
      },
    });
    super(PurseView as new () => View as new () => PurseUI);
  }

  override getCallList(): string[] {
    return [ItemCmd.UPDATE_BAG_ITEM];
  }

  override initManager(): void {
    UIStage.getInstance().addSpeCmder(this);
  }

  override initPanel(): void {
    const { labGold, labDiamonds, labTickets, imgTip } = this.view;
    SysRef.othersManager!.bindWealth(GOLD, labGold);
    SysRef.othersManager!.bindWealth(DIAMONDS, labDiamonds);
    SysRef.othersManager!.bindItemNum(TICKET, labTickets);
    imgTip.text = '有宝箱可开';
    RDBinder.bindRD(imgTip, RDType.BAG);
    RDBinder.watch(this, RDType.BAG, () => MyLogicData.data!.bag.getItemCountByBaseId(CHEST));
  }

  override exeNotice(): void {
    RDBinder.recheck(this);
  }

  /** Uses one of an item up. */
  use(dwBaseId: number): void {
    ItemOper.useItem(MyLogicData.data!.bag.getItemByBaseId(dwBaseId) as Item);
  }
}

/*
 * Frames the pages of the wish hall and is itself a page of the summon hall, where it registers
 * its tab. The index of tabDragon decides what draw shows above them; it is set on opening and
 * cleared on closing. The page for wishes belongs to WishSummonManager, which names this manager
 * as its master.
 */
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { ItemCmd } from '#gamePlay/proxys/logicImpl/ItemCmd';
import { xianzhiUI } from '#ui/xianzhiUI';
import { SysRef } from '../../SysRef.ts';
import { FunID } from '../funcOpen/FunID.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { IntroPanel } from '../Others/IntroPanel.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { HallTab, SummonDot, WishTab } from '../summon/hall.ts';
import { WishItem } from './WishCmd.ts';

const INTRO = 533;

/** The wish hall: the second page of the summon hall, and itself the frame of two. */
export class WishMainManager extends ManagerBase<xianzhiUI> {
  static readonly ITEM_COST = [WishItem.TOKEN, WishItem.SHADE, WishItem.FLAME] as const;

  constructor() {
    super(xianzhiUI, { atlas: 'xianzhi.json', free: true, funcId: FunID.WISHING });
  }

  override initManager(): void {
    const hall = SysRef.summonMain;
    this.setMasterManager(hall);
    TabNav.addCoInfo('tabSummonMain', HallTab.WISH, this, 'boxSummon', () => this.mayOpen(), hall);
    this.listen(ItemCmd.UPDATE_BAG_ITEM, this.redraw);
    RDBinder.lightAlso(SummonDot.CAMP_WISH, SummonDot.WISH_TAB);
  }

  override initPanel(): void {
    const { tabDragon, btnTip, imgTip } = this.view;
    tabDragon.on('change', this, this.redraw);
    btnTip.on('tap', this, () => IntroPanel.getMe().showIntro(INTRO));
    RDBinder.bindRD(imgTip, SummonDot.CAMP_WISH);
  }

  override draw(): void {
    const { boxCost0, boxCost1, boxCost2, tabDragon } = this.view;
    // Cells and ITEM_COST are matched by position. The transformation page empties all three
    // cells.
    [boxCost0, boxCost1, boxCost2].forEach((cell, i) => {
      cell.dataSource = tabDragon.selectedIndex === WishTab.TRANS ? null : { dwBaseId: WishMainManager.ITEM_COST[i]! };
    });
  }

  override afterOpen(): void {
    this.view.tabDragon.selectedIndex = WishTab.SUMMON;
  }

  override giverOf(): ManagerBase {
    // Its turnToSource is what finds the orb for a hero.
    return SysRef.wishSummon;
  }

  override afterClose(): void {
    // Leaves no page selected, so that choosing the summon page in afterOpen changes the index
    // again at the next opening.
    this.view.tabDragon.selectedIndex = -1;
  }
}

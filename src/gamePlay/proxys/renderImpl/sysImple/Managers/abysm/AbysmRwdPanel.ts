/*
 * Lists one row of rewards for each floor, over all stages or over bosses alone, as the tab says.
 * Difficulty and stages are taken from the manager at each drawing, and a change of tab redraws
 * and goes back to the top.
 */
import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { shenhuilang4UI } from '#ui/shenhuilang4UI';
import { SysRef } from '../../SysRef.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { AbysmDifTpl } from './AbysmTpl.ts';
import { isBoss } from './abysmRules.ts';

const Text = { DIFFICULTY: 2078, NEXT_DIFFICULTY: 2079 };
const Tab = { STAGES: 0, BOSSES: 1 };

/** What the floors bring at the player's difficulty, and how he reaches the next. */
export class AbysmRwdPanel extends ManagerBase<shenhuilang4UI> {
  constructor() {
    super(shenhuilang4UI, { free: true });
  }

  override initPanel(): void {
    const { tabRwd, listRwd } = this.view;
    tabRwd.on('change', this, () => {
      this.redraw();
      listRwd.scrollTo(0);
    });
  }

  override preOpen(): void {
    this.view.tabRwd.selectedIndex = Tab.STAGES;
  }

  override draw(): void {
    const { view } = this;
    const { dif, stages } = SysRef.abysmManager;
    // Rows come as arrays here, hence the `[0]`. At the highest difficulty there is none, and the
    // fixed text is shown.
    const next = AbysmDifTpl.peek(dif + 1)?.[0];
    view.tip1.html = StrTools.formatHTMLById(Text.DIFFICULTY, [dif]);
    view.tip2.html = next
      ? StrTools.formatHTMLById(Text.NEXT_DIFFICULTY, [next.con1, next.con2])
      : '每月1号，当前难度已最高，会重置副本进度';
    const listed = view.tabRwd.selectedIndex === Tab.BOSSES ? stages.filter(isBoss) : stages;
    // Keeps the first stage of each floor: with floors 1, 1, 2 the entries 0 and 2 stay, and their
    // `rwdArr` stands for the floor.
    view.listRwd.array = listed
      .filter(({ floor }, i) => listed.findIndex((one) => one.floor === floor) === i)
      .map(({ floor, rwdArr }) => ({ labFloor: floor, listRwd: { array: rwdArr } }));
  }
}

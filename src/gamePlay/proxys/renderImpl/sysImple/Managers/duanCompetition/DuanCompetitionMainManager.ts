/*
 * Provides the window and tab bar that hold the two pages. Each page registers itself with
 * `addPage` from its own `initManager`, which makes this window its master and lets the page's
 * `mayOpen` decide whether its tab opens.
 */
import { TabNav } from '#game/kyr/render/sysTools/comp/TabNav';
import { rank0UI } from '#ui/rank0UI';
import { FunID } from '../funcOpen/FunID.ts';
import { leadBackToHub } from '../ladder/epic.ts';
import { ManagerBase } from '../ManagerBase.ts';
import { ATLAS } from './duanView.ts';

export const DuanTab = { HALL: 0, HONOURS: 1 } as const;

/** The frame of the division matches, around their hall and their honours. */
export class DuanCompetitionMainManager extends ManagerBase<rank0UI> {
  constructor() {
    super(rank0UI, { atlas: ATLAS, funcId: FunID.DUAN_COMPETITION });
  }

  addPage(page: ManagerBase, tab: number): void {
    page.setMasterManager(this);
    TabNav.addCoInfo('tabDuanCompetition', tab, page, 'boxContent', () => page.mayOpen(), this);
  }

  override initPanel(): void {
    leadBackToHub(this.view.btnClose);
  }
}

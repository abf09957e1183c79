import { MyLogicData } from '#gamePlay/proxys/renderImpl/MyLogicData';
import { huodongzi1UI } from '#ui/huodongzi1UI';
import { SysRef } from '../../../SysRef.ts';
import { FunID } from '../../funcOpen/FunID.ts';
import type { ActFrameManager } from '../base/ActFrameManager.ts';
import { RankedActivity } from '../base/RankedActivity.ts';

/** The contest of the gold exchange, or that of quick battles. */
export class ActGoldManager extends RankedActivity {
  constructor(id: number, frame: ActFrameManager, rankType: number) {
    super(id, frame, rankType, huodongzi1UI);
  }

  /** While it is open, its feature may be used more often. */
  override renderBtn(): void {
    super.renderBtn();
    if (this.actType !== FunID.ACTGOLD || !MyLogicData.data) return;
    MyLogicData.data.IsPointGold = this.open;
    SysRef.goldManager.redraw();
  }
}

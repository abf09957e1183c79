import { StrTools } from '#game/kyr/render/sysTools/StrTools';
import { yingxiongbuzhen1UI } from '#ui/yingxiongbuzhen1UI';
import { ManagerBase } from '../../../ManagerBase.ts';

const RESTRAINTS = 1376;

/** Which camp has the better of which. It may be looked at in the middle of a battle. */
export class FmtSumPanel extends ManagerBase<yingxiongbuzhen1UI> {
  constructor() {
    super(yingxiongbuzhen1UI, { free: true, isGuideUI: true });
  }

  override initPanel(): void {
    this.view.htmlStr.html = StrTools.formatHTMLById(RESTRAINTS);
  }
}

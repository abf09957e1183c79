import { UINotice } from '#game/kyr/render/sysTools/UINotice';
import { PfApi } from '#pf/PfApi';
import { changeappearancezhuUI } from '#ui/changeappearancezhuUI';
import { ManagerBase } from '../ManagerBase.ts';
import { RDBinder } from '../redDot/RDBinder.ts';
import { RDType } from '../redDot/RDType.ts';
import { FeatureTool } from './FeatureTool.ts';

/** The window in which the player chooses how others see him. Each of its tabs is a `FeaturePage`. */
export class FeatureManager extends ManagerBase<changeappearancezhuUI> {
  constructor() {
    super(changeappearancezhuUI, { free: true });
  }

  override initManager(): void {
    this.listen(UINotice.AVATAR_FEATURE_CHANGE, () => FeatureTool.updateMyUIModel());
  }

  override beforeOpen(): boolean {
    return PfApi.getMe().canPay();
  }

  override initPanel(): void {
    RDBinder.bindRD(this.view.imgTipTitle, RDType.TITLE);
    RDBinder.bindRD(this.view.imgTipBubble, RDType.BUBBLE);
  }
}

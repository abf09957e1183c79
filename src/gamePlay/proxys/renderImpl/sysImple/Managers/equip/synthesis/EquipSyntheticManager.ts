import { zhuangbei0UI } from '#ui/zhuangbei0UI';
import { FunID } from '../../funcOpen/FunID.ts';
import { ManagerBase } from '../../ManagerBase.ts';
import { RDBinder } from '../../redDot/RDBinder.ts';
import { RDType } from '../../redDot/RDType.ts';

/** The smithy: a frame for the pages on which equipment and runes are put together. */
export class EquipSyntheticManager extends ManagerBase<zhuangbei0UI> {
  constructor() {
    super(zhuangbei0UI, { funcId: FunID.ENTRY_COMBINE });
  }

  override initPanel(): void {
    RDBinder.bindRD(this.view.imgTipLev, RDType.COMBINE_TAB0);
  }
}
